#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// Requests for starting, continuing and completing songs. They return ResponseCode::OK or an error code. The selected
// song and the results are stored in GameControl.
class StageControl {
public:
    // Starts a session with the selected song. Pass false for `useHeadphone` during the tutorial, when songs are free.
    static Answer<int> StageStart(bool useHeadphone);

    // Continues a failed session. This costs GameTunables::continueDiamondCost diamonds.
    static Answer<int> StageContinue();

    // Sends the last session's results (GameControl::ResultsInstance) to the server, at most once per session. Adds
    // bonus event items and marathon points to these results, and stores the rewards in ProvideControl under the tag
    // "stageClearReward".
    static Answer<int> StageComplete();
    // The response to StageComplete(), if the results were sent before the result screen opened.
    static inline std::optional<Answer<int>> pendingCompletion;

    // Grants the last session's rewards again and stores them under the tag "stageClearReward".
    static Answer<int> ProvideRewardAgain();

    // Loads this week's top score for the song and the player's own. SelectMusicControl::GetSelectMusicTopInfo() and
    // GetSelectMusicMyInfo() return them.
    static Answer<int> GetRankTopNMe(int16_t songCode, Difficult difficulty);
};

}
