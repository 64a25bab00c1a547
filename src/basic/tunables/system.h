#pragma once

namespace velmorine {

struct SystemTunables {
    static inline float RestartDelay = 1200;  // seconds in the background before the game restarts
};

}
