#pragma once
#include "host/task/routine.h"
#include "records/enums.h"

#include <cstdint>
#include <optional>

namespace velmorine {

// For development: starts a song directly, skipping the menus.
struct DirectSongStart {
    static void Start(int16_t songCode, Difficult difficulty);
    // Starts the song or, if it is locked or doesn't exist, opens the song selection instead.
    static host::Routine StartIfUnlocked(int16_t songCode, Difficult difficulty);
    static inline std::optional<float> autoPlayError;  // if set, plays automatically, about this many seconds off
    static inline float startSec = 0;                  // where the chart starts, in seconds
};

}
