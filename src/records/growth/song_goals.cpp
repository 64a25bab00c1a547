/*
 * Gives uniform access to goal tables that have a separate field for each goal type, level and
 * difficulty. GoalsOf copies the goals of a row into arrays, and ProgressFieldsOf selects the
 * matching fields of a player's status. Both follow the order of GoalType, so one index can be
 * used for a goal and for its count of rewarded levels.
 */
#include "records/growth/song_goals.h"

namespace velmorine::song_goals {

// The first index is the GoalType and the second the level, counted from 0: `[Clear][1]` holds the
// goal from ClearCount2. Reordering GoalType requires the same change here.
std::array<GoalLevels, GoalTypeCount> GoalsOf(const MusicGoalData& row) {
    return {{
        {{{row.ScoreReached1, row.ScoreReached1Reward, row.ScoreReached1RewardIcon, row.ScoreReached1RewardQuantity},
          {row.ScoreReached2, row.ScoreReached2Reward, row.ScoreReached2RewardIcon, row.ScoreReached2RewardQuantity},
          {row.ScoreReached3, row.ScoreReached3Reward, row.ScoreReached3RewardIcon, row.ScoreReached3RewardQuantity},
          {row.ScoreReached4, row.ScoreReached4Reward, row.ScoreReached4RewardIcon, row.ScoreReached4RewardQuantity}}},
        {{{row.ClearCount1, row.ClearCount1Reward, row.ClearCount1RewardIcon, row.ClearCount1RewardQuantity},
          {row.ClearCount2, row.ClearCount2Reward, row.ClearCount2RewardIcon, row.ClearCount2RewardQuantity},
          {row.ClearCount3, row.ClearCount3Reward, row.ClearCount3RewardIcon, row.ClearCount3RewardQuantity},
          {row.ClearCount4, row.ClearCount4Reward, row.ClearCount4RewardIcon, row.ClearCount4RewardQuantity}}},
        {{{row.ComboReached1, row.ComboReached1Reward, row.ComboReached1RewardIcon, row.ComboReached1RewardQuantity},
          {row.ComboReached2, row.ComboReached2Reward, row.ComboReached2RewardIcon, row.ComboReached2RewardQuantity},
          {row.ComboReached3, row.ComboReached3Reward, row.ComboReached3RewardIcon, row.ComboReached3RewardQuantity},
          {row.ComboReached4, row.ComboReached4Reward, row.ComboReached4RewardIcon, row.ComboReached4RewardQuantity}}},
    }};
}

const ProgressFields* ProgressFieldsOf(Difficult difficulty) {
    using Status = MusicGoalStatusData;
    // The entries must stay in the order of Difficult, which serves as the index. The array is
    // static, so the returned pointer stays valid after the call.
    static constexpr ProgressFields allFields[] = {
        {&Status::easyScore,
         &Status::easyClear,
         &Status::easyCombo,
         {&Status::easyScoreRewardLvl, &Status::easyClearRewardLvl, &Status::easyComboRewardLvl}},
        {&Status::normalScore,
         &Status::normalClear,
         &Status::normalCombo,
         {&Status::normalScoreRewardLvl, &Status::normalClearRewardLvl, &Status::normalComboRewardLvl}},
        {&Status::hardScore,
         &Status::hardClear,
         &Status::hardCombo,
         {&Status::hardScoreRewardLvl, &Status::hardClearRewardLvl, &Status::hardComboRewardLvl}},
    };
    // The range check comes first because a number cast to Difficult could lie outside the array.
    return difficulty >= Difficult::EASY && difficulty <= Difficult::HARD ? &allFields[int(difficulty)] : nullptr;
}

}
