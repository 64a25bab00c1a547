#pragma once
#include "host/task/routine.h"
#include "records/enums.h"

#include <cstdint>
#include <optional>

namespace velmorine {

// For development: starts a song directly, skipping the menus.
struct Rehearsal {
    static void Start(int16_t songCode, Difficult difficulty);
    // Opens song selection instead if the song is locked or doesn't exist.
    static host::Routine StartIfUnlocked(int16_t songCode, Difficult difficulty);
    static inline std::optional<float> autoPlayError;  // if set, the game plays automatically, off by this many seconds
    static inline float startSec = 0;                  // start position in the chart
};

}
