#pragma once
#include "records/entity/rewards.h"

namespace velmorine {

// The player's progress in missions and achievements.

struct LevelUpMissionEntity {
    int16_t num = 0;
    int64_t count = 0;
    bool isComplete = false;
    static void Fields(auto& f) {
        using T = LevelUpMissionEntity;
        f("num", &T::num), f("count", &T::count), f("isComplete", &T::isComplete);
    }
};

struct AchievementEntity {
    int64_t achievementCode = 0, value = 0;
    bool isLast = false, isComplete = false;
    static void Fields(auto& f) {
        using T = AchievementEntity;
        f("achievementCode", &T::achievementCode), f("value", &T::value), f("isLast", &T::isLast);
        f("isComplete", &T::isComplete);
    }
};
struct AchievementRewardEntity : AchievementEntity {  // the reward, and the next step of the achievement
    std::vector<RecentProvide> reward;
    static void Fields(auto& f) { AchievementEntity::Fields(f), f("reward", &AchievementRewardEntity::reward); }
};

struct ScheduleEntity {
    int16_t code = 0;
    int64_t progressId = 0;
    int32_t status = 0, progress = 0;
    static void Fields(auto& f) {
        using T = ScheduleEntity;
        f("code", &T::code), f("progressId", &T::progressId), f("status", &T::status), f("progress", &T::progress);
    }
};

struct BeginnerMissionEntity {
    int16_t code = 0;
    int32_t status = 0, currentValue = 0, endValue = 0;
    static void Fields(auto& f) {
        using T = BeginnerMissionEntity;
        f("code", &T::code), f("status", &T::status), f("currentValue", &T::currentValue);
        f("endValue", &T::endValue);
    }
};
struct BeginnerMissionCountEntity {
    int32_t notCompletedMission = 0, beforeRewardMission = 0;
    static void Fields(auto& f) {
        using T = BeginnerMissionCountEntity;
        f("notCompletedMission", &T::notCompletedMission), f("beforeRewardMission", &T::beforeRewardMission);
    }
};

}
