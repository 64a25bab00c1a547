#pragma once

namespace velmorine {

struct NetworkTunables {
    // Seconds. If the device's clock is changed by more, the game requests the server's time again.
    static inline float TimeSyncCheckRange = 10;
};

}
