#include "widgets/hud/gauge_normalized_action.h"

#include <cmath>

namespace velmorine {

void UIGaugeNormalizedAction::Set(float value) { Value = source_ = destination_ = value, State = None; }

bool UIGaugeNormalizedAction::Play(float value, double now) {
    const ACTION_STATE way = value > Value ? Add : Erase;
    const float full = way == Add ? ActionSecTimeFullLengthAdd : ActionSecTimeFullLengthErase;
    const float accel = way == Add ? ActionAccelAdd : ActionAccelErase;
    if (value == Value || full <= 0 || accel == 0) return Set(value), false;
    State = way;
    source_ = Value, destination_ = value, start_ = now, length_ = full * std::abs(value - Value);
    return true;
}

void UIGaugeNormalizedAction::Update(double now) {
    if (State == None) return;
    const float part = (now - start_) / length_;
    if (part >= 1) return Stop();
    const float eased = std::pow(std::fmax(part, 0.f), State == Add ? ActionAccelAdd : ActionAccelErase);
    Value = source_ + (destination_ - source_) * eased;
}

}
