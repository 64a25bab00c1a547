/*
 * Switches toggles on and off and keeps a group to one choice. Toggles register with their group
 * on creation or through Join(), and Set() goes through that list to switch off the others before
 * it reports its own change. Draw() then slides the knob and fades the check towards the new
 * value.
 */
#include "host/canvas/toggle.h"

namespace velmorine::host {

static constexpr float kSlideSeconds = 0.12f;  // how long the knob takes to slide

void Toggle::OnCreated() {
    if (!group && object().parent()) group = object().parent()->GetInParents<ToggleGroup>();
    if (group) group->toggles_.push_back(this);
}

void Toggle::Join(ToggleGroup& newGroup) {
    if (group == &newGroup) return;
    if (group) std::erase_if(group->toggles_, [this](auto& toggle) { return toggle == this; });
    group = newGroup;
    newGroup.toggles_.push_back(this);
}

void Toggle::OnClick(const Pointer&) {
    if (!IsUsable()) return;
    Canvas::Get().IgnoreSecondPress();  // the second click of a double click must not switch the toggle back
    Set(!isOn_);
}

void Toggle::Set(bool on) {
    const bool isInGroup = group && object().isActive();
    // Refuses to switch off the group's active toggle unless all may be off.
    if (on == isOn_ || (isInGroup && !on && !group->allowsAllOff && group->ActiveToggle() == this)) return;
    isOn_ = on;
    // Becomes null if a listener destroys this toggle, which the check before the last
    // notification relies on.
    const Ref<Toggle> self = this;
    if (isInGroup && on)
        for (size_t i = 0; i < group->toggles_.size(); ++i)
            if (Toggle* otherToggle = group->toggles_[i];
                otherToggle && otherToggle != this && otherToggle->object().isActive()) {
                if (!otherToggle->isOn_) continue;
                // Set directly, since Set(false) could be refused by the group's rule above.
                otherToggle->isOn_ = false;
                otherToggle->NotifyChanged();
            }
    // If a listener has switched this toggle back, the listeners have already been notified.
    if (self && isOn_ == on) NotifyChanged();
}

void Toggle::NotifyChanged() {
    if (auto action = changeAction) action();
    onChanged(isOn_);
}

void Toggle::Draw(DrawContext& context) {
    Selectable::Draw(context);
    const float slideStep = Clock::realDelta / kSlideSeconds;
    // The first drawing jumps to the end position. Later, a step of 0.14 takes the knob from 0.5
    // to 0.64 when on.
    slidePosition_ =
        slidePosition_ < 0 ? isOn_ : std::clamp<float>(isOn_, slidePosition_ - slideStep, slidePosition_ + slideStep);
    if (check) check->object().visible = slidePosition_ > 0, check->CrossFadeAlpha(slidePosition_);
    // Moving the pivot along with the anchor lines up the knob's left edge at 0 and its right edge
    // at 1.
    if (knob) knob->box.anchor.min.x = knob->box.anchor.max.x = knob->box.pivot.x = slidePosition_;
    if (onlyOn) onlyOn->visible = isOn_;
    if (onlyOff) onlyOff->visible = !isOn_;
}

// Skips destroyed toggles and inactive objects; if several are on, the first in the list counts.
Toggle* ToggleGroup::ActiveToggle() const {
    for (auto& toggle : toggles_)
        if (toggle && toggle->isOn() && toggle->object().isActive()) return toggle;
    return nullptr;
}

}
