#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// What the server does about plays. The choice of a play and its results are in GameControl, the records of songs in
// StageRecords. Each answer is 1000, or why it was refused.
class StageControl {
public:
    // A play of what is chosen begins, for the headphones that HeadphoneGate has asked for. Nothing is taken for one of
    // the tutorial.
    static Answer<int> StageStart(bool useHeadphone);

    // The play goes on after it was lost, for GameTunables::continueDiamondCost.
    static Answer<int> StageContinue();

    // Tells how the last play went (GameControl::ResultsInstance), once. What it has brought in events is added to
    // these results, and its rewards wait under the tag "stageClearReward" (ProvideControl).
    static Answer<int> StageComplete();
    static inline std::optional<Answer<int>> told;  // what it answers, if it was told before its result opened

    // The rewards of the last play once more, under the same tag
    static Answer<int> ProvideRewardAgain();

    // The best player of a song, and this one: SelectMusicControl::GetSelectMusicTopInfo
    static Answer<int> GetRankTopNMe(int16_t music, Difficult difficult);
};

}
