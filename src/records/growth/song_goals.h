#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"

#include <array>

namespace velmorine::song_goals {

enum GoalType { Score, Clear, Combo, GoalTypeCount };

// A goal of a song at one difficulty, with its reward.
struct Goal {
    int32_t value = 0;
    ItemCode reward = 0;
    IconCode icon = -1;
    int32_t quantity = 0;
};
using GoalLevels = std::array<Goal, 4>;
std::array<GoalLevels, GoalTypeCount> GoalsOf(const MusicGoalData& row);

// Pointers to the fields of MusicGoalStatusData for one difficulty: the values reached so far, and how many goals of
// each type have been rewarded.
struct ProgressFields {
    int64_t MusicGoalStatusData::* score;
    int16_t MusicGoalStatusData::*clear, MusicGoalStatusData::*combo;
    int16_t MusicGoalStatusData::* rewardedLevels[GoalTypeCount];
};
const ProgressFields* ProgressFieldsOf(Difficult difficulty);  // null for an invalid difficulty

}
