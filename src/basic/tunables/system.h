#pragma once

namespace velmorine {

struct SystemTunables {
    static inline float RestartDelay = 1200;  // seconds in the background after which the game restarts
};

}
