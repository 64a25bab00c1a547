#pragma once
#include "host/task/routine.h"
#include "records/enums.h"

#include <cstdint>
#include <optional>

namespace velmorine {

// For development: a play that starts without its way through the screens.
struct Rehearsal {
    static void Start(int16_t song, Difficult difficulty);
    static host::Routine StartIfOpen(int16_t song, Difficult difficulty);  // else the player sees why he can't play it
    static inline std::optional<float> autoPlayError;  // the game plays by itself, that many seconds beside the notes
    static inline float startSec = 0;                  // in the chart
};

}
