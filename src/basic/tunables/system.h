#pragma once

namespace velmorine {

struct SystemTunables {
    static inline float RestartDelay = 1200;  // seconds; the game restarts if it was in the background longer
};

}
