/*
 * Reads the standard clocks in whole milliseconds. The steady clock never goes backwards, so it
 * suits measuring intervals, whereas the system clock can jump when the time is changed.
 */
#include "host/time/clock.h"

#include <chrono>

namespace velmorine::host {

template <class ChronoClock> static int64_t MillisecondsSinceEpoch() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(ChronoClock::now().time_since_epoch()).count();
}

int64_t Clock::MillisecondsSinceBoot() { return MillisecondsSinceEpoch<std::chrono::steady_clock>(); }
int64_t Clock::MillisecondsSince1970() { return MillisecondsSinceEpoch<std::chrono::system_clock>(); }

}
