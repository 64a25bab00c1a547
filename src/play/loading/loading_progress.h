#pragma once
#include "foundation/math/math_helper.h"
#include "host/time/clock.h"

#include <algorithm>

namespace velmorine {

// Loading progress, from 0 to 1. Some steps finish immediately, so the elapsed time limits how far each step can
// advance the bar. This keeps its movement smooth.
class LoadingProgress {
public:
    static constexpr float MinimumSec = 4;

    double Sec() const { return host::Clock::now - start_; }  // since the start
    float Progress() const { return begin_ + part_ * (next_ - begin_); }
    void UpdateSubProgress(float part) { part_ = std::clamp(part, 0.f, 1.f); }  // progress within the current step
    void SetupProgress(float next) { begin_ = Progress(), next_ = next, part_ = 0; }
    void BeginStep(float end) {  // `end`: upper limit of this step
        target_ = MathHelper::CalculateATS(host::Clock::now, start_, MinimumSec, end, target_);
        SetupProgress(target_);
    }

private:
    double start_ = host::Clock::now;
    float begin_ = 0, next_ = 0, part_ = 0, target_ = 0.025f;
};

}
