#pragma once
#include "records/entity/rewards.h"

namespace velmorine {

// The player's progress in missions and achievements.

struct LevelUpMissionEntity {
    int16_t num = 0;
    int64_t count = 0;
    bool isComplete = false;
    static void VisitFields(auto& visit) {
        using T = LevelUpMissionEntity;
        visit("num", &T::num), visit("count", &T::count), visit("isComplete", &T::isComplete);
    }
};

struct AchievementEntity {
    int64_t achievementCode = 0, value = 0;
    bool isLast = false, isComplete = false;
    static void VisitFields(auto& visit) {
        using T = AchievementEntity;
        visit("achievementCode", &T::achievementCode), visit("value", &T::value), visit("isLast", &T::isLast);
        visit("isComplete", &T::isComplete);
    }
};
struct AchievementRewardEntity : AchievementEntity {  // a claimed reward, and the achievement's progress afterwards
    std::vector<RecentProvide> reward;
    static void VisitFields(auto& visit) {
        AchievementEntity::VisitFields(visit), visit("reward", &AchievementRewardEntity::reward);
    }
};

struct ScheduleEntity {
    int16_t code = 0;
    int64_t progressId = 0;
    int32_t status = 0, progress = 0;
    static void VisitFields(auto& visit) {
        using T = ScheduleEntity;
        visit("code", &T::code), visit("progressId", &T::progressId), visit("status", &T::status);
        visit("progress", &T::progress);
    }
};

struct BeginnerMissionEntity {
    int16_t code = 0;
    int32_t status = 0, currentValue = 0, endValue = 0;
    static void VisitFields(auto& visit) {
        using T = BeginnerMissionEntity;
        visit("code", &T::code), visit("status", &T::status), visit("currentValue", &T::currentValue);
        visit("endValue", &T::endValue);
    }
};
struct BeginnerMissionCountEntity {
    int32_t notCompletedMission = 0, beforeRewardMission = 0;
    static void VisitFields(auto& visit) {
        using T = BeginnerMissionCountEntity;
        visit("notCompletedMission", &T::notCompletedMission), visit("beforeRewardMission", &T::beforeRewardMission);
    }
};

}
