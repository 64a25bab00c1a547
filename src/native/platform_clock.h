#pragma once
#include <chrono>
#include <functional>

namespace velmorine {

// The platform's monotonic clock, in seconds. Charts, sounds and the server's time all run on it. A test puts a clock
// there that it moves by hand.
struct PlatformClock {
    static inline std::function<double()> now = [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
};

}
