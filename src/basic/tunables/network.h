#pragma once

namespace velmorine {

struct NetworkTunables {
    static inline float TimeSyncCheckRange = 10;  // seconds by which the clocks of server and device may differ
};

}
