#include "host/canvas/slider.h"

namespace velmorine::host {

void Slider::SetQuietly(float value) {
    value_ = std::clamp(whole ? std::round(value) : value, std::min(min, max), std::max(min, max));
}

void Slider::Set(float value) {
    const float before = value_;
    SetQuietly(value);
    if (value_ == before) return;
    if (auto call = change) call();
    changed(value_);
}

void Slider::Draw(Place& place) {
    toScreen_ = place.toScreen, rect_ = place.rect;
    Selectable::Draw(place);
    const float part = max != min ? (value_ - min) / (max - min) : 0;
    const float from = part * (1 - length_), to = from + length_;
    auto hold = [&](SceneObject& object, float begin, float end) {
        float Vec2::* const along = vertical ? &Vec2::y : &Vec2::x;
        object.box.anchor.min.*along = begin, object.box.anchor.max.*along = end;
        object.box.pos.*along = 0;
    };
    if (handle) hold(*handle, from, to);
    if (bar) hold(*bar, 0, part);
}

float Slider::PartAt(const Pointer& pointer) const {
    const Vec2 at = toScreen_.Back(pointer.at) - rect_.min;
    return vertical ? at.y / rect_.size().y : at.x / rect_.size().x;
}

void Slider::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!IsUsable()) return;
    const float room = 1 - length_, now = max != min ? (value_ - min) / (max - min) * room : 0;
    grip_ = PartAt(pointer) - now;
    if (grip_ < 0 || grip_ > length_) grip_ = length_ / 2;  // next to the handle: moves its centre under the finger
    OnDrag(pointer);
}

void Slider::OnDrag(const Pointer& pointer) {
    const float room = 1 - length_, part = room > 0 ? (PartAt(pointer) - grip_) / room : 0;
    if (IsUsable() && std::isfinite(part)) Set(min + (max - min) * std::clamp(part, 0.f, 1.f));
}

}
