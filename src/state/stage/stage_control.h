#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// Server requests for play sessions. GameControl has the selected song and the results, StageRecords the records for
// all songs. All requests return ResponseCode::OK or an error code.
class StageControl {
public:
    // Starts a session with the selected song. `useHeadphone`: false during the tutorial, when songs are free.
    static Answer<int> StageStart(bool useHeadphone);

    // Continues a failed session. This costs GameTunables::continueDiamondCost diamonds.
    static Answer<int> StageContinue();

    // Sends the results of the last session (GameControl::ResultsInstance) to the server, only once. Adds event items
    // and points to these results, and stores the rewards in ProvideControl under the tag "stageClearReward".
    static Answer<int> StageComplete();
    // The response to results that were sent before the result screen opened
    static inline std::optional<Answer<int>> pendingCompletion;

    // Grants the last session's rewards again, under the same tag.
    static Answer<int> ProvideRewardAgain();

    // Loads a song's top score and the player's own. See SelectMusicControl::GetSelectMusicTopInfo.
    static Answer<int> GetRankTopNMe(int16_t music, Difficult difficult);
};

}
