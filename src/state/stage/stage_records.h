#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// The player's song records, stored in Storage<int16_t, network::Record>. They are loaded from the server and updated
// whenever the player completes or buys a song.
struct StageRecords {
    static Answer<int> GetStageStatus();              // reloads all records
    static inline bool isRequestStageStatus = false;  // true once the records have been loaded since sign-in

    static const network::Record* GetRecord(int16_t songCode);  // null if the song has no record
    static int GetRecordStar(int16_t songCode, Difficult difficulty);

    // Adds a completed song to the player's records. Only the grade for the difficulty played is set. Without a grade,
    // the score doesn't count. Returns true for the first completion or a new high score.
    static bool SetRecord_ForClient(int16_t songCode, int score, int64_t timeMs, std::optional<ScoreGrade> easy,
                                    std::optional<ScoreGrade> normal, std::optional<ScoreGrade> hard);

    static Answer<int> UnlockStage(int16_t songCode);  // costs a ticket or, if the player has none, diamonds
};

}
