#pragma once
#include "foundation/math/math_helper.h"
#include "host/time/clock.h"

#include <algorithm>

namespace velmorine {

// How far a loading has come, from 0 to 1. Its steps take a moment or none at all; so that it does not leap to and fro,
// each leads only as far as the time that has passed allows.
class LoadingProgress {
public:
    static constexpr float LeastSec = 4;  // that a loading takes

    double Sec() const { return host::Clock::now - start_; }  // since its start
    float Progress() const { return begin_ + part_ * (next_ - begin_); }
    void UpdateSubProgress(float part) { part_ = std::clamp(part, 0.f, 1.f); }  // of the step
    void SetupProgress(float next) { begin_ = Progress(), next_ = next, part_ = 0; }
    void BeginStep(float end) {  // which leads there at best
        target_ = MathHelper::CalculateATS(host::Clock::now, start_, LeastSec, end, target_);
        SetupProgress(target_);
    }

private:
    double start_ = host::Clock::now;
    float begin_ = 0, next_ = 0, part_ = 0, target_ = 0.025f;
};

}
