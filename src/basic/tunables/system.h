#pragma once

namespace velmorine {

struct SystemTunables {
    // Seconds. If the game was in the background for longer, it restarts, except during a song.
    static inline float RestartDelay = 1200;
};

}
