/*
 * Measures the time between frames and sleeps in short steps until the next one is due.
 */
#include "app/pace.h"

#include "host/device/device.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

namespace velmorine {

static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// The 10% margin counts a 60 Hz or 65 Hz screen as slow enough if frameRate is 60, but not a 75 Hz
// one.
Pace::Pace(int refreshRate)
    : screenWaits_(refreshRate > 0 && refreshRate < 1.1 * host::Device::frameRate), last_(Now()), next_(last_) {}

double Pace::Passed() {
    const double now = Now(), period = 1. / host::Device::frameRate;
    next_ = screenWaits_ ? now + 0.7 * period : std::max(next_ + period, now);  // vsync waits for the rest
    return now - std::exchange(last_, now);
}

bool Pace::Rests(double step) {
    const double left = next_ - Now();
    if (left <= 0) return false;
    std::this_thread::sleep_for(std::chrono::duration<double>(std::min(left, step)));
    return true;
}

}
