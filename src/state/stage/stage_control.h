#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// What the server does about plays. The choice of a play and its results are in GameControl, the records of songs in
// StageRecords.
class StageControl {
public:
    // The rewards of the last play once more, under the tag "stageClearReward"
    static Answer<int> ProvideRewardAgain();

    // The best player of a song, and this one: SelectMusicControl::SelectMusicRanking
    static Answer<int> GetRankTopNMe(int16_t music, Difficult difficult);
};

}
