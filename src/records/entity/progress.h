#pragma once
#include "records/entity/rewards.h"

namespace velmorine {

// The player's progress in missions and achievements.

struct LevelUpMissionEntity {
    int16_t num = 0;
    int64_t count = 0;
    bool isComplete = false;
    static void Fields(auto& field) {
        using T = LevelUpMissionEntity;
        field("num", &T::num), field("count", &T::count), field("isComplete", &T::isComplete);
    }
};

struct AchievementEntity {
    int64_t achievementCode = 0, value = 0;
    bool isLast = false, isComplete = false;
    static void Fields(auto& field) {
        using T = AchievementEntity;
        field("achievementCode", &T::achievementCode), field("value", &T::value), field("isLast", &T::isLast);
        field("isComplete", &T::isComplete);
    }
};
struct AchievementRewardEntity : AchievementEntity {  // a collected reward, and the progress after it
    std::vector<RecentProvide> reward;
    static void Fields(auto& field) {
        AchievementEntity::Fields(field), field("reward", &AchievementRewardEntity::reward);
    }
};

struct ScheduleEntity {
    int16_t code = 0;
    int64_t progressId = 0;
    int32_t status = 0, progress = 0;
    static void Fields(auto& field) {
        using T = ScheduleEntity;
        field("code", &T::code), field("progressId", &T::progressId), field("status", &T::status);
        field("progress", &T::progress);
    }
};

struct BeginnerMissionEntity {
    int16_t code = 0;
    int32_t status = 0, currentValue = 0, endValue = 0;
    static void Fields(auto& field) {
        using T = BeginnerMissionEntity;
        field("code", &T::code), field("status", &T::status), field("currentValue", &T::currentValue);
        field("endValue", &T::endValue);
    }
};
struct BeginnerMissionCountEntity {
    int32_t notCompletedMission = 0, beforeRewardMission = 0;
    static void Fields(auto& field) {
        using T = BeginnerMissionCountEntity;
        field("notCompletedMission", &T::notCompletedMission), field("beforeRewardMission", &T::beforeRewardMission);
    }
};

}
