#pragma once

namespace velmorine {

struct NetworkTunables {
    // If the device's clocks drift apart by more than this many seconds, the game requests the server's time again.
    static inline float TimeSyncCheckRange = 10;
};

}
