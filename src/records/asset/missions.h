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
        using Self = MissionData;
        IAsset::VisitFields(visit);
        visit("type", &Self::type), visit("conditionScript", &Self::conditionScript);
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
        using Self = BeginnerMissionData;
        IAsset::VisitFields(visit);
        visit("orderIndex", &Self::index), visit("titleLocale", &Self::titleLocale);
        visit("descLocale", &Self::descLocale), visit("conditionCode", &Self::conditionCode);
        visit("value", &Self::value), visit("item", &Self::item), visit("icon", &Self::rewardIcon);
        visit("itemName", &Self::itemName), visit("rewardQuantity", &Self::quantity);
        visit("iconType", &Self::iconType), visit("uri", &Self::uri);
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
        using Self = ScheduleData;
        IAsset::VisitFields(visit);
        visit("titleLocale", &Self::titleLocale), visit("descLocale", &Self::descLocale), visit("type", &Self::type);
        visit("conditionCode", &Self::conditionCode), visit("value", &Self::value), visit("exp", &Self::exp);
        visit("uri", &Self::uri), visit("iconType", &Self::iconType), visit("icon", &Self::rewardIcon);
        visit("orderIndex", &Self::index), visit("item", &Self::item), visit("itemName", &Self::itemName);
        visit("rewardQuantity", &Self::quantity);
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
        using Self = AchievementData;
        IAsset64::VisitFields(visit);
        visit("titleLocale", &Self::titleLocale), visit("descLocale", &Self::descLocale), visit("type", &Self::type);
        visit("achievementIndex", &Self::achievementIndex), visit("localeType", &Self::localeType);
        visit("achievementLink", &Self::achievementLink), visit("conditionCode", &Self::conditionCode);
        visit("value", &Self::value), visit("icon", &Self::rewardIcon), visit("orderIndex", &Self::index);
        visit("item", &Self::item), visit("itemName", &Self::itemName), visit("rewardQuantity", &Self::quantity);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt);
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
        using Self = UserLevelData;
        IAsset::VisitFields(visit);
        visit("exp", &Self::exp), visit("expAccrue", &Self::expAccrue), visit("headphoneMax", &Self::headphoneMax);
        visit("inventoryMax", &Self::inventoryMax), visit("dailyMissionCount", &Self::scheduleMax);
        visit("starType", &Self::starType), visit("mission1", &Self::mission1), visit("mission2", &Self::mission2);
        visit("mission3", &Self::mission3), visit("missionValue1", &Self::missionValue1);
        visit("missionValue2", &Self::missionValue2), visit("missionValue3", &Self::missionValue3);
        visit("missionName1", &Self::missionName1), visit("missionName2", &Self::missionName2);
        visit("missionName3", &Self::missionName3), visit("missionPaymentType", &Self::missionPaymentType);
        visit("missionPrice", &Self::missionPrice), visit("titleLocale", &Self::titleLocale);
        visit("icon", &Self::rewardIcon), visit("item", &Self::item), visit("itemName", &Self::itemName);
        visit("rewardQuantity", &Self::quantity);
    }
};

// The heading of a player statistic.
struct StatisticsData : IAsset {
    TextId title = 0;  // the text refers to an image (MediaRef), which depends on the language
    static void VisitFields(auto& visit) {
        using Self = StatisticsData;
        IAsset::VisitFields(visit);
        visit("title", &Self::title);
    }
};

// A login bonus that can be claimed on a single day.
struct TapjoyRewardData : IAsset {
    RewardList item;
    std::optional<UnixMs> rewardDate;
    static void VisitFields(auto& visit) {
        using Self = TapjoyRewardData;
        IAsset::VisitFields(visit);
        visit("item", &Self::item), visit("rewardDate", &Self::rewardDate);
    }
};

}
