/*
 * Maps a pointer position to a value and the value back to the anchors of the handle and bar.
 * Draw() stores the transform and rectangle with which later touches are converted, and presses
 * and drags end in Set().
 */
#include "host/canvas/slider.h"

namespace velmorine::host {

void Slider::SetWithoutNotifying(float value) {
    // The limits are sorted because std::clamp needs them in order; `min` may exceed `max` to
    // reverse the slider.
    value_ = std::clamp(integersOnly ? std::round(value) : value, std::min(min, max), std::max(min, max));
}

void Slider::Set(float value) {
    const float oldValue = value_;
    SetWithoutNotifying(value);
    // Compared after rounding and clamping, so a drag within one whole number notifies nobody.
    if (value_ == oldValue) return;
    if (auto action = changeAction) action();
    onChanged(value_);
}

void Slider::Draw(DrawContext& context) {
    // Stored before Selectable::Draw(), whose pressed scale would otherwise shift the value under
    // the finger.
    toScreen_ = context.toScreen, rect_ = context.rect;
    Selectable::Draw(context);
    const float valueFraction = max != min ? (value_ - min) / (max - min) : 0;
    const float handleStart = valueFraction * (1 - handleLength_), handleEnd = handleStart + handleLength_;
    auto setAnchors = [&](SceneObject& object, float begin, float end) {
        float Vec2::* const axis = vertical ? &Vec2::y : &Vec2::x;
        object.box.anchor.min.*axis = begin, object.box.anchor.max.*axis = end;
        object.box.pos.*axis = 0;
    };
    if (handle) setAnchors(*handle, handleStart, handleEnd);
    if (bar) setAnchors(*bar, 0, valueFraction);
}

float Slider::FractionAt(const Pointer& pointer) const {
    const Vec2 position = toScreen_.ApplyInverse(pointer.position) - rect_.min;
    return vertical ? position.y / rect_.size().y : position.x / rect_.size().x;
}

void Slider::OnDown(const Pointer& pointer) {
    Selectable::OnDown(pointer);
    if (!IsUsable()) return;
    const float handleRange = 1 - handleLength_,
                handleStart = max != min ? (value_ - min) / (max - min) * handleRange : 0;
    // Keeps the gripped spot under the finger. With a handle length of 0.2 and a value fraction of
    // 0.5, the handle starts at 0.4, so a press at 0.45 gives 0.05.
    gripOffset_ = FractionAt(pointer) - handleStart;
    const bool isOnHandle = gripOffset_ >= 0 && gripOffset_ <= handleLength_;
    if (!isOnHandle) gripOffset_ = handleLength_ / 2;  // the handle jumps to the finger
    OnDrag(pointer);
}

void Slider::OnDrag(const Pointer& pointer) {
    const float handleRange = 1 - handleLength_,
                fraction = handleRange > 0 ? (FractionAt(pointer) - gripOffset_) / handleRange : 0;
    if (IsUsable() && std::isfinite(fraction)) Set(min + (max - min) * std::clamp(fraction, 0.f, 1.f));
}

}
