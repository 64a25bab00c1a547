/*
 * Progress records for level-up missions, achievements, schedules and beginner missions. They hold
 * a code or number that identifies the goal and the state reached, but not the goal's description.
 * VisitFields exposes them to a visitor, and the claimed achievement reward extends the plain
 * achievement so that both share one set of progress keys.
 */
#pragma once
#include "records/entity/rewards.h"

namespace velmorine {

// The player's progress in missions and achievements.

struct LevelUpMissionEntity {
    int16_t num = 0;
    int64_t count = 0;
    bool isComplete = false;
    static void VisitFields(auto& visit) {
        using Self = LevelUpMissionEntity;
        visit("num", &Self::num), visit("count", &Self::count), visit("isComplete", &Self::isComplete);
    }
};

struct AchievementEntity {
    int64_t achievementCode = 0, value = 0;
    bool isLast = false, isComplete = false;
    static void VisitFields(auto& visit) {
        using Self = AchievementEntity;
        visit("achievementCode", &Self::achievementCode), visit("value", &Self::value), visit("isLast", &Self::isLast);
        visit("isComplete", &Self::isComplete);
    }
};
struct AchievementRewardEntity : AchievementEntity {  // a claimed reward, and the achievement's progress afterwards
    std::vector<RecentProvide> reward;
    static void VisitFields(auto& visit) {
        // Visiting the base first puts the progress keys next to "reward" on the same level
        // instead of in a nested object. Without this call the inherited members would be left
        // out.
        AchievementEntity::VisitFields(visit), visit("reward", &AchievementRewardEntity::reward);
    }
};

struct ScheduleEntity {
    int16_t code = 0;
    int64_t progressId = 0;
    // Status is a bare integer with no enum to check it against, so handle values you do not
    // expect.
    int32_t status = 0, progress = 0;
    static void VisitFields(auto& visit) {
        using Self = ScheduleEntity;
        visit("code", &Self::code), visit("progressId", &Self::progressId), visit("status", &Self::status);
        visit("progress", &Self::progress);
    }
};

struct BeginnerMissionEntity {
    int16_t code = 0;
    // The target is stored beside the progress, so a display such as 3 of 10 needs no other
    // record.
    int32_t status = 0, currentValue = 0, endValue = 0;
    static void VisitFields(auto& visit) {
        using Self = BeginnerMissionEntity;
        visit("code", &Self::code), visit("status", &Self::status), visit("currentValue", &Self::currentValue);
        visit("endValue", &Self::endValue);
    }
};
struct BeginnerMissionCountEntity {
    int32_t notCompletedMission = 0, beforeRewardMission = 0;
    static void VisitFields(auto& visit) {
        using Self = BeginnerMissionCountEntity;
        visit("notCompletedMission", &Self::notCompletedMission);
        visit("beforeRewardMission", &Self::beforeRewardMission);
    }
};

}
