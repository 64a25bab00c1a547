#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// Defines what a mission counts. Schedules, achievements and level advancement use these rows too.
struct MissionData : IAsset {
    MissionType type{};
    std::string conditionScript;  // JSON: {"name of a condition": number, …}; may be empty
    static void Fields(auto& f) {
        using T = MissionData;
        IAsset::Fields(f);
        f("type", &T::type), f("conditionScript", &T::conditionScript);
    }
};

struct BeginnerMissionData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t conditionCode = 0;  // code of the MissionData row
    int16_t value = 0;
    IconCode rewardIcon = 0;
    int16_t iconType = 0;
    std::string uri;  // link to the screen where the mission can be completed
    static void Fields(auto& f) {
        using T = BeginnerMissionData;
        IAsset::Fields(f);
        f("orderIndex", &T::index), f("titleLocale", &T::titleLocale), f("descLocale", &T::descLocale);
        f("conditionCode", &T::conditionCode), f("value", &T::value), f("item", &T::item);
        f("icon", &T::rewardIcon), f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
        f("iconType", &T::iconType), f("uri", &T::uri);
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
    int16_t iconType = 0;  // 0 for a normal mission, otherwise an additional one
    IconCode rewardIcon = 0;
    static void Fields(auto& f) {
        using T = ScheduleData;
        IAsset::Fields(f);
        f("titleLocale", &T::titleLocale), f("descLocale", &T::descLocale), f("type", &T::type);
        f("conditionCode", &T::conditionCode), f("value", &T::value), f("exp", &T::exp), f("uri", &T::uri);
        f("iconType", &T::iconType), f("icon", &T::rewardIcon), f("orderIndex", &T::index), f("item", &T::item);
        f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
    }
};

// One step of an achievement.
struct AchievementData : IAsset64, ISorted, IProduct, ITiming {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t achievementIndex = 0;  // number of this step
    int16_t localeType = 0;        // 0 if the title and description have no placeholder
    int16_t achievementLink = 0;   // code of the next step
    int16_t conditionCode = 0;     // code of the MissionData row
    int64_t value = 0;
    IconCode rewardIcon = 0;
    static void Fields(auto& f) {
        using T = AchievementData;
        IAsset64::Fields(f);
        f("titleLocale", &T::titleLocale), f("descLocale", &T::descLocale), f("type", &T::type);
        f("achievementIndex", &T::achievementIndex), f("localeType", &T::localeType);
        f("achievementLink", &T::achievementLink), f("conditionCode", &T::conditionCode), f("value", &T::value);
        f("icon", &T::rewardIcon), f("orderIndex", &T::index), f("item", &T::item), f("itemName", &T::itemName);
        f("rewardQuantity", &T::quantity), f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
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
    ItemCode missionPaymentType = 0;  // currency for advancing without the missions
    int32_t missionPrice = 0;
    TextId titleLocale = 0;
    IconCode rewardIcon = 0;
    static void Fields(auto& f) {
        using T = UserLevelData;
        IAsset::Fields(f);
        f("exp", &T::exp), f("expAccrue", &T::expAccrue), f("headphoneMax", &T::headphoneMax);
        f("inventoryMax", &T::inventoryMax), f("dailyMissionCount", &T::scheduleMax), f("starType", &T::starType);
        f("mission1", &T::mission1), f("mission2", &T::mission2), f("mission3", &T::mission3);
        f("missionValue1", &T::missionValue1), f("missionValue2", &T::missionValue2);
        f("missionValue3", &T::missionValue3), f("missionName1", &T::missionName1);
        f("missionName2", &T::missionName2), f("missionName3", &T::missionName3);
        f("missionPaymentType", &T::missionPaymentType), f("missionPrice", &T::missionPrice);
        f("titleLocale", &T::titleLocale), f("icon", &T::rewardIcon), f("item", &T::item);
        f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
    }
};

// The heading of one of the player's statistics.
struct StatisticsData : IAsset {
    TextId title = 0;  // text that holds the media reference of the header image
    static void Fields(auto& f) {
        using T = StatisticsData;
        IAsset::Fields(f);
        f("title", &T::title);
    }
};

// The offer wall's login bonus for one day.
struct TapjoyRewardData : IAsset {
    RewardList item;
    std::optional<UnixMs> rewardDate;
    static void Fields(auto& f) {
        using T = TapjoyRewardData;
        IAsset::Fields(f);
        f("item", &T::item), f("rewardDate", &T::rewardDate);
    }
};

}
