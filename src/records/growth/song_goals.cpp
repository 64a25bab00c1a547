#include "records/growth/song_goals.h"

namespace velmorine::song_goals {

std::array<Levels, TrackCount> Of(const MusicGoalData& d) {
    return {{
        {{{d.ScoreReached1, d.ScoreReached1Reward, d.ScoreReached1RewardIcon, d.ScoreReached1RewardQuantity},
          {d.ScoreReached2, d.ScoreReached2Reward, d.ScoreReached2RewardIcon, d.ScoreReached2RewardQuantity},
          {d.ScoreReached3, d.ScoreReached3Reward, d.ScoreReached3RewardIcon, d.ScoreReached3RewardQuantity},
          {d.ScoreReached4, d.ScoreReached4Reward, d.ScoreReached4RewardIcon, d.ScoreReached4RewardQuantity}}},
        {{{d.ClearCount1, d.ClearCount1Reward, d.ClearCount1RewardIcon, d.ClearCount1RewardQuantity},
          {d.ClearCount2, d.ClearCount2Reward, d.ClearCount2RewardIcon, d.ClearCount2RewardQuantity},
          {d.ClearCount3, d.ClearCount3Reward, d.ClearCount3RewardIcon, d.ClearCount3RewardQuantity},
          {d.ClearCount4, d.ClearCount4Reward, d.ClearCount4RewardIcon, d.ClearCount4RewardQuantity}}},
        {{{d.ComboReached1, d.ComboReached1Reward, d.ComboReached1RewardIcon, d.ComboReached1RewardQuantity},
          {d.ComboReached2, d.ComboReached2Reward, d.ComboReached2RewardIcon, d.ComboReached2RewardQuantity},
          {d.ComboReached3, d.ComboReached3Reward, d.ComboReached3RewardIcon, d.ComboReached3RewardQuantity},
          {d.ComboReached4, d.ComboReached4Reward, d.ComboReached4RewardIcon, d.ComboReached4RewardQuantity}}},
    }};
}

const Progress* Of(Difficult difficulty) {
    using D = MusicGoalStatusData;
    static constexpr Progress all[] = {
        {&D::easyScore,
         &D::easyClear,
         &D::easyCombo,
         {&D::easyScoreRewardLvl, &D::easyClearRewardLvl, &D::easyComboRewardLvl}},
        {&D::normalScore,
         &D::normalClear,
         &D::normalCombo,
         {&D::normalScoreRewardLvl, &D::normalClearRewardLvl, &D::normalComboRewardLvl}},
        {&D::hardScore,
         &D::hardClear,
         &D::hardCombo,
         {&D::hardScoreRewardLvl, &D::hardClearRewardLvl, &D::hardComboRewardLvl}},
    };
    return difficulty >= Difficult::EASY && difficulty <= Difficult::HARD ? &all[int(difficulty)] : nullptr;
}

}
