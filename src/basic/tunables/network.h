#pragma once

namespace velmorine {

struct NetworkTunables {
    static inline float TimeSyncCheckRange = 10;  // maximum difference between server and device clock, in seconds
};

}
