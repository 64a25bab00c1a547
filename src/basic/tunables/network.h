#pragma once

namespace velmorine {

struct NetworkTunables {
    static inline float TimeSyncCheckRange = 10;  // seconds by which server and device clocks may differ
};

}
