/*
 * Moves Value to a target along a power curve. Play() stores the start, target and time, and
 * Update() computes the value afresh from them, so the frame rate does not affect the speed.
 */
#include "widgets/hud/gauge_normalized_action.h"

#include <cmath>

namespace velmorine {

void UIGaugeNormalizedAction::Set(float newValue) { Value = startValue_ = targetValue_ = newValue, State = None; }

bool UIGaugeNormalizedAction::Play(float newValue, double currentTime) {
    const ACTION_STATE newState = newValue > Value ? Add : Erase;
    const float fullDuration = newState == Add ? ActionSecTimeFullLengthAdd : ActionSecTimeFullLengthErase;
    const float easingExponent = newState == Add ? ActionAccelAdd : ActionAccelErase;
    if (newValue == Value || fullDuration <= 0 || easingExponent == 0) return Set(newValue), false;
    State = newState;
    startValue_ = Value, targetValue_ = newValue, startTime_ = currentTime;
    // The duration shrinks with the distance: at 2 seconds for the full range, going from 0.25 to
    // 0.75 takes 1 second.
    duration_ = fullDuration * std::abs(newValue - Value);
    return true;
}

void UIGaugeNormalizedAction::Update(double currentTime) {
    if (State == None) return;
    const float progress = (currentTime - startTime_) / duration_;
    if (progress >= 1) return Stop();
    // With an exponent of 1.5, a progress of 0.25 gives 0.125.
    const float easedProgress = std::pow(std::fmax(progress, 0.f), State == Add ? ActionAccelAdd : ActionAccelErase);
    Value = startValue_ + (targetValue_ - startValue_) * easedProgress;
}

}
