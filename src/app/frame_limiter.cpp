#include "app/frame_limiter.h"

#include "host/device/device.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

namespace velmorine {

static double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

FrameLimiter::FrameLimiter(int refreshRate)
    : hasVsync_(refreshRate > 0 && refreshRate < 1.1 * host::Device::frameRate),
      lastFrame_(Now()),
      nextFrame_(lastFrame_) {}

double FrameLimiter::BeginFrame() {
    const double now = Now(), period = 1. / host::Device::frameRate;
    // If vsync already limits the frame rate, only waits for 70% of a frame, because the display delays the rest.
    nextFrame_ = hasVsync_ ? now + 0.7 * period : std::max(nextFrame_ + period, now);
    return now - std::exchange(lastFrame_, now);
}

bool FrameLimiter::SleepBeforeNextFrame(double maxSeconds) {
    const double remaining = nextFrame_ - Now();
    if (remaining <= 0) return false;
    std::this_thread::sleep_for(std::chrono::duration<double>(std::min(remaining, maxSeconds)));
    return true;
}

}
