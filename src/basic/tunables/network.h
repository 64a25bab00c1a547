#pragma once

namespace velmorine {

struct NetworkTunables {
    // The game requests the server's time again if the device's clocks drift apart by more than this many seconds.
    static inline float TimeSyncCheckRange = 10;
};

}
