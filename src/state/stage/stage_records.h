#pragma once
#include "shell/answer.h"

#include <cstdint>

namespace velmorine {

// What the server knows of the player's songs: Storage<int16_t, network::Record>.
struct StageRecords {
    static Answer<int> GetStageStatus();            // all of them anew
    static Answer<int> UnlockStage(int16_t music);  // buys the song
};

}
