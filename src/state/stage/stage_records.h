#pragma once
#include "records/entity/records.h"
#include "records/enums.h"
#include "shell/answer.h"

namespace velmorine {

// The player's records for all songs, in Storage<int16_t, network::Record>. They are loaded from the server, and
// updated whenever a song is completed or unlocked.
struct StageRecords {
    static Answer<int> GetStageStatus();              // reloads all records
    static inline bool isRequestStageStatus = false;  // true once the records have been loaded since sign-in

    static const network::Record* GetRecord(int16_t songCode);  // null until the song is completed or unlocked
    static int GetRecordStar(int16_t songCode, Difficult difficulty);

    // Records a completed song, with the grade for its difficulty. Returns true for the first completion or a new high
    // score. Without a grade, the score doesn't count.
    static bool SetRecord_ForClient(int16_t songCode, int score, int64_t timeMs, std::optional<ScoreGrade> easy,
                                    std::optional<ScoreGrade> normal, std::optional<ScoreGrade> hard);

    static Answer<int> UnlockStage(int16_t songCode);  // costs a ticket or, if the player has none, diamonds
};

}
