#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// What the player has reached with each song, as the server told it: Storage<int16_t, network::Record>. Plays and
// purchases since then are noted here, too.
struct StageRecords {
    static Answer<int> GetStageStatus();              // all of them anew
    static inline bool isRequestStageStatus = false;  // that was done since the player has signed in

    static const network::Record* GetRecord(int16_t music);  // null: never tried
    static int GetRecordStar(int16_t music, Difficult difficult);

    // A play that was cleared, with the grade for its difficulty. True for the first one of a song, and for a new high
    // score. Without a grade only the play is counted.
    static bool SetRecord_ForClient(int16_t music, int score, int64_t timeMs, std::optional<ScoreGrade> easy,
                                    std::optional<ScoreGrade> normal, std::optional<ScoreGrade> hard);

    static Answer<int> UnlockStage(int16_t music);  // buys the song: for a ticket, or else for diamonds
};

}
