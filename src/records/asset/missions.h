#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// What missions, schedules, achievements and level advancement count.
struct MissionData : IAsset {
    MissionType type{};
    std::string conditionScript;  // JSON: {"name of a condition": number, …}; may be empty
    static void Fields(auto& f) {
        using T = MissionData;
        IAsset::Fields(f);
        f("type", &T::type), f("conditionScript", &T::conditionScript);
    }
};

// A beginner mission.
struct BeginnerMissionData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t conditionCode = 0;  // the MissionData that is counted
    int16_t value = 0;
    IconCode rewardIcon = 0;
    int16_t iconType = 0;
    std::string uri;  // leads to the place of the mission
    static void Fields(auto& f) {
        using T = BeginnerMissionData;
        IAsset::Fields(f);
        f("orderIndex", &T::index), f("titleLocale", &T::titleLocale), f("descLocale", &T::descLocale);
        f("conditionCode", &T::conditionCode), f("value", &T::value), f("item", &T::item);
        f("icon", &T::rewardIcon), f("itemName", &T::itemName), f("rewardQuantity", &T::quantity);
        f("iconType", &T::iconType), f("uri", &T::uri);
    }
};

// A daily schedule mission.
struct ScheduleData : IAsset, ISorted, IProduct {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t conditionCode = 0;  // the MissionData that is counted
    int16_t value = 0;
    int32_t exp = 0;
    std::string uri;       // leads to the place of the mission
    int16_t iconType = 0;  // 0: a normal schedule, else an additional one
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

// An achievement step.
struct AchievementData : IAsset64, ISorted, IProduct, ITiming {
    TextId titleLocale = 0, descLocale = 0;
    int16_t type = 0;
    int16_t achievementIndex = 0;  // step in its chain
    int16_t localeType = 0;        // 0: name and description hold no numbers
    int16_t achievementLink = 0;   // the next step
    int16_t conditionCode = 0;     // the MissionData that is counted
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

// A player level; the code is the level.
struct UserLevelData : IAsset, IProduct {
    int32_t exp = 0;        // to the next level; 0 at the last one
    int32_t expAccrue = 0;  // at which the level starts
    int16_t headphoneMax = 0, inventoryMax = 0, scheduleMax = 0;
    int16_t starType = 0;  // levels of one star tier form a range
    int16_t mission1 = 0;  // MissionData codes
    int16_t mission2 = 0, mission3 = 0;
    int32_t missionValue1 = 0, missionValue2 = 0, missionValue3 = 0;
    TextId missionName1 = 0, missionName2 = 0, missionName3 = 0;
    ItemCode missionPaymentType = 0;  // for advancing at once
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

// A page of the statistics screen.
struct StatisticsData : IAsset {
    TextId title = 0;  // its text is the media reference of the header picture
    static void Fields(auto& f) {
        using T = StatisticsData;
        IAsset::Fields(f);
        f("title", &T::title);
    }
};

// A reward of the offerwall's login bonus.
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
