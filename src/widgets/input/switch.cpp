/*
 * Joins a checkbox and a draggable knob into a switch. Button's callbacks report the drag,
 * OnDrop() decides whether it toggles the checkbox, and OnUpdateSwitch() requests a slide that
 * LateUpdate() carries out once the knob is released. The knob's normalized position is compared
 * with TargetPos() throughout.
 */
#include "widgets/input/switch.h"

#include "host/time/clock.h"
#include "widgets/math.h"

namespace velmorine {

void UISwitch::OnStarted() {
    CheckDistance = std::clamp(CheckDistance, 0.1f, 0.9f);
    if (Chk) Chk->time = 0, Chk->onStateChange.Add([this](int) { OnUpdateSwitch(); }, this);
    if (!Button) return;
    UpdateImmediate();
    // The callbacks are stored in Button, so they test this reference before using the switch.
    const Ref<UISwitch> self = this;
    Button->OnEventDragStart = [self] {
        if (self) self->wasDragged_ = false, self->UpdateColor(self->PressedColor, /*includesCheckbox=*/false);
    };
    Button->OnEventDragging = [self] {
        if (self) self->wasDragged_ = true;
    };
    Button->OnEventDrop = [self] {
        if (self) self->OnDrop();
    };
}

void UISwitch::OnDrop() {
    UpdateColor(enabled ? EnableColor : DisableColor, /*includesCheckbox=*/false);
    if (!Chk) return;
    const host::Vec2 pos = Button->NormalizedPos();
    const float distance = std::abs((Button->UseX ? pos.x : pos.y) - TargetPos());
    // A press without dragging toggles. After a drag, the distance decides: with a CheckDistance
    // of 0.5, a knob dropped 0.6 from its TargetPos() toggles, while one dropped 0.4 away slides
    // back.
    if (!wasDragged_ || distance > CheckDistance) Chk->OnUserToggle();
    OnUpdateSwitch();  // slides the knob back if the state hasn't changed
}

void UISwitch::SetEnabled(bool value) {
    enabled = value;
    if (Chk) Chk->enabled = value;
    if (Button) Button->SetEnabled(value);
    UpdateColor(value ? EnableColor : DisableColor, /*includesCheckbox=*/true);
}

void UISwitch::SetImmediate(bool isOn) {
    if (!Chk) return;
    Chk->SetChecked(isOn);
    // Has to follow SetChecked(), because a state change requests a slide and this cancels it.
    UpdateImmediate();
}

void UISwitch::UpdateImmediate() {
    if (Button) Button->SetNormalizedPos({TargetPos(), TargetPos()});
    isSliding_ = false;
}

void UISwitch::OnUpdateSwitch() { isSliding_ = Button && (Button->UseX || Button->UseY); }

void UISwitch::LateUpdate() {
    if (!isSliding_ || !Button || Button->IsPressed()) return;
    // Speed is the time taken for the whole range: 0.2 with a delta of 0.02 gives steps of 0.1. At
    // zero or below, one step covers the range.
    const float targetPos = TargetPos(), step = Speed > 0 ? host::Clock::delta / Speed : 1;
    host::Vec2 pos = Button->NormalizedPos();
    for (float* coordinate : {&pos.x, &pos.y}) *coordinate += std::clamp(targetPos - *coordinate, -step, step);
    const float distance = std::abs((Button->UseX ? pos.x : pos.y) - targetPos);
    distance < 0.01f ? UpdateImmediate() : Button->SetNormalizedPos(pos);
}

bool UISwitch::CheckIfIgnoreColorUpdate(const UIWidget& widget) const {
    return std::ranges::any_of(IgnoreColorUpdates, [&](UIWidget* ignored) { return ignored == &widget; });
}

void UISwitch::UpdateColor(host::Color color, bool includesCheckbox) {
    std::vector<Ref<UIWidget>> widgets;
    constexpr bool includeInactive = true;
    if (Button) WidgetMath::CollectWidgets(Button->object(), includeInactive, widgets);
    if (Chk && includesCheckbox) WidgetMath::CollectWidgets(Chk->object(), includeInactive, widgets);
    for (UIWidget* widget : widgets) {
        const bool isHidden = Chk && !Chk->isChecked() && widget == Chk->checkSprite;
        if (CheckIfIgnoreColorUpdate(*widget) || (isHidden && !includesCheckbox)) continue;
        // The check mark of an unchecked box keeps its own alpha, or the new colour could make it
        // visible.
        const float alpha = isHidden ? widget->color.a : color.a;
        widget->color = color, widget->color.a = alpha;
    }
}

}
