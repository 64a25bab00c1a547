#pragma once
#include "records/entity/rankings.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// Server requests for play sessions. The selected song and the results are in GameControl, the records of all songs in
// StageRecords. All requests answer ResponseCode::OK or an error code.
class StageControl {
public:
    // Starts a session with the selected song. `useHeadphone`: spends the headphones for it, except in the tutorial.
    static Answer<int> StageStart(bool useHeadphone);

    // Continues a lost session, for GameTunables::continueDiamondCost.
    static Answer<int> StageContinue();

    // Sends the results of the last session (GameControl::ResultsInstance) to the server, once. Adds event items and
    // points to these results, and stores the rewards in ProvideControl under the tag "stageClearReward".
    static Answer<int> StageComplete();
    static inline std::optional<Answer<int>> told;  // its answer, if the results were sent early

    // Grants the rewards of the last session again, under the same tag.
    static Answer<int> ProvideRewardAgain();

    // Loads the top score of a song and the player's own. See SelectMusicControl::GetSelectMusicTopInfo.
    static Answer<int> GetRankTopNMe(int16_t music, Difficult difficult);
};

}
