#include "widgets/hud/gauge_normalized_action.h"

#include <cmath>

namespace velmorine {

void UIGaugeNormalizedAction::Set(float value) { Value = source_ = destination_ = value, State = None; }

bool UIGaugeNormalizedAction::Play(float value, double now) {
    const ACTION_STATE direction = value > Value ? Add : Erase;
    const float fullSec = direction == Add ? ActionSecTimeFullLengthAdd : ActionSecTimeFullLengthErase;
    const float accel = direction == Add ? ActionAccelAdd : ActionAccelErase;
    if (value == Value || fullSec <= 0 || accel == 0) return Set(value), false;
    State = direction;
    source_ = Value, destination_ = value, start_ = now, length_ = fullSec * std::abs(value - Value);
    return true;
}

void UIGaugeNormalizedAction::Update(double now) {
    if (State == None) return;
    const float progress = (now - start_) / length_;
    if (progress >= 1) return Stop();
    const float eased = std::pow(std::fmax(progress, 0.f), State == Add ? ActionAccelAdd : ActionAccelErase);
    Value = source_ + (destination_ - source_) * eased;
}

}
