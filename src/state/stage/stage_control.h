#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// Sends requests to the server to start, continue and complete songs. All requests return ResponseCode::OK or an error
// code. The selected song and the results are stored in GameControl.
class StageControl {
public:
    // Starts a session with the selected song. `useHeadphone`: false during the tutorial, when songs are free.
    static Answer<int> StageStart(bool useHeadphone);

    // Continues a failed session. This costs GameTunables::continueDiamondCost diamonds.
    static Answer<int> StageContinue();

    // Sends the results of the last session (GameControl::ResultsInstance) to the server, only once. Adds event items
    // and points to these results, and stores the rewards in ProvideControl under the tag "stageClearReward".
    static Answer<int> StageComplete();
    // The response to StageComplete(), if the results were sent before the result screen opened.
    static inline std::optional<Answer<int>> pendingCompletion;

    // Grants the last session's rewards a second time, and stores them under the tag "stageClearReward", too.
    static Answer<int> ProvideRewardAgain();

    // Loads the song's top score and the player's own score. SelectMusicControl::GetSelectMusicTopInfo() returns the
    // top score.
    static Answer<int> GetRankTopNMe(int16_t songCode, Difficult difficulty);
};

}
