/*
 * Adds up elapsed real time and hands it out in whole milliseconds, one step per call.
 */
#include "widgets/motion/ignore_time_scale.h"

#include "host/time/clock.h"

namespace velmorine {

using host::Clock;

void IgnoreTimeScale::OnEnabled() { mTimeStart_ = Clock::realTime, mTimeDelta_ = 0; }

void IgnoreTimeScale::OnEnabledChanged() {  // makes the first step cover the time since the previous frame
    if (enabled) mTimeStart_ = Clock::realTime - Clock::realDelta, mTimeDelta_ = 0;
}

float IgnoreTimeScale::UpdateRealTimeDelta() {
    const double previousTime = std::exchange(mTimeStart_, Clock::realTime);
    // A negative start time means that nothing has been measured yet.
    if (previousTime >= 0) mActual_ += std::max(0.0, Clock::realTime - previousTime);
    const double roundedSeconds = std::nearbyint(mActual_ * 1000) / 1000;
    // Keeps the rounding error for the next step: 16.6 ms returns 17 ms and carries over -0.4 ms.
    mActual_ -= roundedSeconds;
    return mTimeDelta_ = float(roundedSeconds);
}

}
