#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Defines which player actions count towards a mission. Beginner missions, daily missions, achievements and player
// levels refer to these rows.
struct MissionData : IAsset {
    MissionType type{};
    std::string conditionScript;  // JSON: {"condition": number, …}; may be empty
    static void VisitFields(auto& visit) {
        using T = MissionData;
        IAsset::VisitFields(visit);
        visit("type", &T::type), visit("conditionScript", &T::conditionScript);
    }
};

struct BeginnerMissionData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t conditionCode = 0;  // code of the MissionData row
    int16_t value = 0;
    IconCode rewardIcon = 0;
    int16_t iconType = 0;
    std::string uri;  // link opened by the mission's shortcut button
    static void VisitFields(auto& visit) {
        using T = BeginnerMissionData;
        IAsset::VisitFields(visit);
        visit("orderIndex", &T::index), visit("titleLocale", &T::titleLocale), visit("descLocale", &T::descLocale);
        visit("conditionCode", &T::conditionCode), visit("value", &T::value), visit("item", &T::item);
        visit("icon", &T::rewardIcon), visit("itemName", &T::itemName), visit("rewardQuantity", &T::quantity);
        visit("iconType", &T::iconType), visit("uri", &T::uri);
    }
};

// A daily mission.
struct ScheduleData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t conditionCode = 0;  // code of the MissionData row
    int16_t value = 0;
    int32_t exp = 0;
    std::string uri;       // link opened by the mission's shortcut button
    int16_t iconType = 0;  // selects the icon in the list of missions
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using T = ScheduleData;
        IAsset::VisitFields(visit);
        visit("titleLocale", &T::titleLocale), visit("descLocale", &T::descLocale), visit("type", &T::type);
        visit("conditionCode", &T::conditionCode), visit("value", &T::value), visit("exp", &T::exp);
        visit("uri", &T::uri), visit("iconType", &T::iconType), visit("icon", &T::rewardIcon);
        visit("orderIndex", &T::index), visit("item", &T::item), visit("itemName", &T::itemName);
        visit("rewardQuantity", &T::quantity);
    }
};

// One step of an achievement.
struct AchievementData : IAsset64, ISorted, IProduct, ITiming {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t achievementIndex = 0;  // number of this step
    int16_t localeType = 0;        // 0 if the title and description have no placeholder
    int16_t achievementLink = 0;   // code of the next step; 0 if this is the last one
    int16_t conditionCode = 0;     // code of the MissionData row
    int64_t value = 0;
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using T = AchievementData;
        IAsset64::VisitFields(visit);
        visit("titleLocale", &T::titleLocale), visit("descLocale", &T::descLocale), visit("type", &T::type);
        visit("achievementIndex", &T::achievementIndex), visit("localeType", &T::localeType);
        visit("achievementLink", &T::achievementLink), visit("conditionCode", &T::conditionCode);
        visit("value", &T::value), visit("icon", &T::rewardIcon), visit("orderIndex", &T::index);
        visit("item", &T::item), visit("itemName", &T::itemName), visit("rewardQuantity", &T::quantity);
        visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

// A player level. `code` is the level.
struct UserLevelData : IAsset, IProduct {
    int32_t exp = 0;        // experience needed for the next level; 0 at the last level
    int32_t expAccrue = 0;  // total experience at which the level starts
    int16_t headphoneMax = 0, inventoryMax = 0, scheduleMax = 0;
    int16_t starType = 0;  // star rank, shared by a range of levels
    int16_t mission1 = 0;  // code of a MissionData row; only counts at the last level of a star rank
    int16_t mission2 = 0, mission3 = 0;
    int32_t missionValue1 = 0, missionValue2 = 0, missionValue3 = 0;
    TextId missionName1 = 0, missionName2 = 0, missionName3 = 0;
    ItemCode missionPaymentType = 0;  // unused: skipping the missions always costs diamonds
    int32_t missionPrice = 0;
    TextId titleLocale = 0;
    IconCode rewardIcon = 0;
    static void VisitFields(auto& visit) {
        using T = UserLevelData;
        IAsset::VisitFields(visit);
        visit("exp", &T::exp), visit("expAccrue", &T::expAccrue), visit("headphoneMax", &T::headphoneMax);
        visit("inventoryMax", &T::inventoryMax), visit("dailyMissionCount", &T::scheduleMax);
        visit("starType", &T::starType), visit("mission1", &T::mission1), visit("mission2", &T::mission2);
        visit("mission3", &T::mission3), visit("missionValue1", &T::missionValue1);
        visit("missionValue2", &T::missionValue2), visit("missionValue3", &T::missionValue3);
        visit("missionName1", &T::missionName1), visit("missionName2", &T::missionName2);
        visit("missionName3", &T::missionName3), visit("missionPaymentType", &T::missionPaymentType);
        visit("missionPrice", &T::missionPrice), visit("titleLocale", &T::titleLocale), visit("icon", &T::rewardIcon);
        visit("item", &T::item), visit("itemName", &T::itemName), visit("rewardQuantity", &T::quantity);
    }
};

// The heading of a player statistic.
struct StatisticsData : IAsset {
    TextId title = 0;  // the text is a MediaRef, because the image depends on the language
    static void VisitFields(auto& visit) {
        using T = StatisticsData;
        IAsset::VisitFields(visit);
        visit("title", &T::title);
    }
};

// A login bonus that can be claimed on a single day.
struct TapjoyRewardData : IAsset {
    RewardList item;
    std::optional<UnixMs> rewardDate;
    static void VisitFields(auto& visit) {
        using T = TapjoyRewardData;
        IAsset::VisitFields(visit);
        visit("item", &T::item), visit("rewardDate", &T::rewardDate);
    }
};

}
