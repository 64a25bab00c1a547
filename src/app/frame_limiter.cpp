/*
 * Spaces frames evenly: BeginFrame sets the time at which the next frame is due, and the caller
 * then repeats SleepIfEarly until it returns false.
 */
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
    : isLimitedByVsync_(refreshRate > 0 && refreshRate < 1.1 * host::Device::frameRate),
      lastFrameTime_(Now()),
      nextFrameTime_(lastFrameTime_) {}

// Without vsync, due times advance by whole periods so that small delays don't add up; after a
// long one, the schedule restarts at the present instead of rushing.
double FrameLimiter::BeginFrame() {
    const double now = Now(), framePeriod = 1. / host::Device::frameRate;
    // Only waits for 70% of a frame if vsync limits the frame rate, because vsync takes care of the rest.
    nextFrameTime_ = isLimitedByVsync_ ? now + 0.7 * framePeriod : std::max(nextFrameTime_ + framePeriod, now);
    return now - std::exchange(lastFrameTime_, now);
}

bool FrameLimiter::SleepIfEarly(double maxSeconds) {
    const double remainingSeconds = nextFrameTime_ - Now();
    if (remainingSeconds <= 0) return false;
    std::this_thread::sleep_for(std::chrono::duration<double>(std::min(remainingSeconds, maxSeconds)));
    return true;
}

}
