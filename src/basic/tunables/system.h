#pragma once

namespace velmorine {

struct SystemTunables {
    // The game restarts after more than this many seconds in the background, unless a song is loading or running.
    static inline float RestartDelay = 1200;
};

}
