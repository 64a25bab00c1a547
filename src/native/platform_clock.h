#pragma once
#include <chrono>
#include <functional>

namespace velmorine {

// A clock that never goes backwards, in seconds. Charts, sounds and the server time all use it. Tests can replace it.
struct PlatformClock {
    static inline std::function<double()> now = [] {
        return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
};

}
