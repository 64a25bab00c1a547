#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Defines which player actions count towards a mission. Beginner missions, daily missions, achievements and level
// advancement refer to these rows.
struct MissionData : IAsset {
    MissionType type{};
    std::string conditionScript;  // JSON: {"condition": number, …}; may be empty
    static void Fields(auto& field) {
        using T = MissionData;
        IAsset::Fields(field);
        field("type", &T::type), field("conditionScript", &T::conditionScript);
    }
};

struct BeginnerMissionData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t conditionCode = 0;  // code of the MissionData row
    int16_t value = 0;
    IconCode rewardIcon = 0;
    int16_t iconType = 0;
    std::string uri;  // link to the screen where the mission can be completed
    static void Fields(auto& field) {
        using T = BeginnerMissionData;
        IAsset::Fields(field);
        field("orderIndex", &T::index), field("titleLocale", &T::titleLocale), field("descLocale", &T::descLocale);
        field("conditionCode", &T::conditionCode), field("value", &T::value), field("item", &T::item);
        field("icon", &T::rewardIcon), field("itemName", &T::itemName), field("rewardQuantity", &T::quantity);
        field("iconType", &T::iconType), field("uri", &T::uri);
    }
};

// A daily mission.
struct ScheduleData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t conditionCode = 0;  // code of the MissionData row
    int16_t value = 0;
    int32_t exp = 0;
    std::string uri;       // link to the screen where the mission can be completed
    int16_t iconType = 0;  // 0 for a normal mission; other values mark an additional one
    IconCode rewardIcon = 0;
    static void Fields(auto& field) {
        using T = ScheduleData;
        IAsset::Fields(field);
        field("titleLocale", &T::titleLocale), field("descLocale", &T::descLocale), field("type", &T::type);
        field("conditionCode", &T::conditionCode), field("value", &T::value), field("exp", &T::exp);
        field("uri", &T::uri), field("iconType", &T::iconType), field("icon", &T::rewardIcon);
        field("orderIndex", &T::index), field("item", &T::item), field("itemName", &T::itemName);
        field("rewardQuantity", &T::quantity);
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
    static void Fields(auto& field) {
        using T = AchievementData;
        IAsset64::Fields(field);
        field("titleLocale", &T::titleLocale), field("descLocale", &T::descLocale), field("type", &T::type);
        field("achievementIndex", &T::achievementIndex), field("localeType", &T::localeType);
        field("achievementLink", &T::achievementLink), field("conditionCode", &T::conditionCode);
        field("value", &T::value), field("icon", &T::rewardIcon), field("orderIndex", &T::index);
        field("item", &T::item), field("itemName", &T::itemName), field("rewardQuantity", &T::quantity);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

// A player level. `code` is the level.
struct UserLevelData : IAsset, IProduct {
    int32_t exp = 0;        // experience needed for the next level; 0 at the last level
    int32_t expAccrue = 0;  // total experience at which the level starts
    int16_t headphoneMax = 0, inventoryMax = 0, scheduleMax = 0;
    int16_t starType = 0;  // star rank, shared by a range of levels
    int16_t mission1 = 0;  // code of a MissionData row
    int16_t mission2 = 0, mission3 = 0;
    int32_t missionValue1 = 0, missionValue2 = 0, missionValue3 = 0;
    TextId missionName1 = 0, missionName2 = 0, missionName3 = 0;
    ItemCode missionPaymentType = 0;  // currency for skipping the missions
    int32_t missionPrice = 0;
    TextId titleLocale = 0;
    IconCode rewardIcon = 0;
    static void Fields(auto& field) {
        using T = UserLevelData;
        IAsset::Fields(field);
        field("exp", &T::exp), field("expAccrue", &T::expAccrue), field("headphoneMax", &T::headphoneMax);
        field("inventoryMax", &T::inventoryMax), field("dailyMissionCount", &T::scheduleMax);
        field("starType", &T::starType), field("mission1", &T::mission1), field("mission2", &T::mission2);
        field("mission3", &T::mission3), field("missionValue1", &T::missionValue1);
        field("missionValue2", &T::missionValue2), field("missionValue3", &T::missionValue3);
        field("missionName1", &T::missionName1), field("missionName2", &T::missionName2);
        field("missionName3", &T::missionName3), field("missionPaymentType", &T::missionPaymentType);
        field("missionPrice", &T::missionPrice), field("titleLocale", &T::titleLocale), field("icon", &T::rewardIcon);
        field("item", &T::item), field("itemName", &T::itemName), field("rewardQuantity", &T::quantity);
    }
};

// The heading of a player statistic.
struct StatisticsData : IAsset {
    TextId title = 0;  // each translation is the media reference of a header image
    static void Fields(auto& field) {
        using T = StatisticsData;
        IAsset::Fields(field);
        field("title", &T::title);
    }
};

// The offer wall's login bonus for one day.
struct TapjoyRewardData : IAsset {
    RewardList item;
    std::optional<UnixMs> rewardDate;
    static void Fields(auto& field) {
        using T = TapjoyRewardData;
        IAsset::Fields(field);
        field("item", &T::item), field("rewardDate", &T::rewardDate);
    }
};

}
