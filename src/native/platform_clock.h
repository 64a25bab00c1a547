#pragma once
#include <chrono>
#include <functional>

namespace velmorine {

// The platform's monotonic clock, in seconds. Charts, sounds and the server time all use it. Tests replace it with a
// clock that they advance manually.
struct PlatformClock {
    static inline std::function<double()> now = [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
};

}
