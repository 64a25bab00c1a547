#include "widgets/hud/gauge_normalized_action.h"

#include <cmath>

namespace velmorine {

void UIGaugeNormalizedAction::Set(float value) { Value = startValue_ = targetValue_ = value, State = None; }

bool UIGaugeNormalizedAction::Play(float value, double now) {
    const ACTION_STATE direction = value > Value ? Add : Erase;
    const float fullDuration = direction == Add ? ActionSecTimeFullLengthAdd : ActionSecTimeFullLengthErase;
    const float easingExponent = direction == Add ? ActionAccelAdd : ActionAccelErase;
    if (value == Value || fullDuration <= 0 || easingExponent == 0) return Set(value), false;
    State = direction;
    startValue_ = Value, targetValue_ = value, startTime_ = now, duration_ = fullDuration * std::abs(value - Value);
    return true;
}

void UIGaugeNormalizedAction::Update(double now) {
    if (State == None) return;
    const float progress = (now - startTime_) / duration_;
    if (progress >= 1) return Stop();
    const float eased = std::pow(std::fmax(progress, 0.f), State == Add ? ActionAccelAdd : ActionAccelErase);
    Value = startValue_ + (targetValue_ - startValue_) * eased;
}

}
