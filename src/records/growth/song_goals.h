#pragma once
#include "records/asset/music.h"
#include "records/entity/records.h"

#include <array>

namespace velmorine::song_goals {

enum Track { Score, Clear, Combo, TrackCount };

// A goal of a song at one difficulty, with its reward.
struct Goal {
    int32_t value = 0;
    ItemCode reward = 0;
    IconCode icon = -1;
    int32_t quantity = 0;
};
using Levels = std::array<Goal, 4>;
std::array<Levels, TrackCount> GoalsOf(const MusicGoalData& row);

// Pointers to the members of MusicGoalStatusData for one difficulty: the values reached so far, and how many goals of
// each track have been rewarded.
struct ProgressMembers {
    int64_t MusicGoalStatusData::* score;
    int16_t MusicGoalStatusData::*clear, MusicGoalStatusData::*combo;
    int16_t MusicGoalStatusData::* rewardedLevels[TrackCount];
};
const ProgressMembers* ProgressMembersOf(Difficult difficulty);  // null for an invalid difficulty

}
