#pragma once
#include "foundation/math/math_helper.h"
#include "host/time/clock.h"

#include <algorithm>

namespace velmorine {

// Loading progress, as a fraction. Some steps finish immediately, so BeginStep() uses the elapsed time to limit how far
// a step can advance the bar.
class LoadingProgress {
public:
    static constexpr float MinimumSec = 4;

    double ElapsedSec() const { return host::Clock::now - startTime_; }
    float Progress() const { return stepStart_ + stepFraction_ * (stepEnd_ - stepStart_); }
    // Sets the progress within the current step.
    void UpdateSubProgress(float fraction) { stepFraction_ = std::clamp(fraction, 0.f, 1.f); }
    void SetupProgress(float stepEnd) { stepStart_ = Progress(), stepEnd_ = stepEnd, stepFraction_ = 0; }
    void BeginStep(float maxProgress) {  // `maxProgress`: upper limit of this step
        stepLimit_ = MathHelper::CalculateATS(host::Clock::now, startTime_, MinimumSec, maxProgress, stepLimit_);
        SetupProgress(stepLimit_);
    }

private:
    double startTime_ = host::Clock::now;
    float stepStart_ = 0, stepEnd_ = 0, stepFraction_ = 0, stepLimit_ = 0.025f;
};

}
