#pragma once

namespace velmorine {

struct SystemTunables {
    // After more than this many seconds in the background, the game restarts, unless a song is loading or running.
    static inline float RestartDelay = 1200;
};

}
