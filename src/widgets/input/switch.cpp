#include "widgets/input/switch.h"

#include "host/time/clock.h"
#include "widgets/math.h"

namespace velmorine {

void UISwitch::Started() {
    CheckDistance = std::clamp(CheckDistance, 0.1f, 0.9f);
    if (Chk) Chk->time = 0, Chk->onStateChange.Add([this](int) { OnUpdateSwitch(); }, this);
    if (!Button) return;
    UpdateImmediate();
    const Ref<UISwitch> self = this;
    Button->OnEventDragStart = [self] {
        if (self) self->isOnDragging_ = false, self->UpdateColor(self->PressedColor, false);
    };
    Button->OnEventDragging = [self] {
        if (self) self->isOnDragging_ = true;
    };
    Button->OnEventDrop = [self] {
        if (self) self->OnDrop();
    };
}

void UISwitch::OnDrop() {
    UpdateColor(enabled ? EnableColor : DisableColor, false);
    if (!Chk) return;
    const host::Vec2 at = Button->NormalizedPos();
    const float way = std::abs((Button->UseX ? at.x : at.y) - TargetPos());
    if (!isOnDragging_ || way > CheckDistance) Chk->OnUserToggle();
    OnUpdateSwitch();  // slides the knob back even if the state hasn't changed
}

void UISwitch::SetEnabled(bool value) {
    enabled = value;
    if (Chk) Chk->enabled = value;
    if (Button) Button->SetEnabled(value);
    UpdateColor(value ? EnableColor : DisableColor, true);
}

void UISwitch::SetImmediate(bool on) {
    if (!Chk) return;
    Chk->SetChecked(on);
    UpdateImmediate();
}

void UISwitch::UpdateImmediate() {
    if (Button) Button->SetNormalizedPos({TargetPos(), TargetPos()});
    isSliding_ = false;
}

void UISwitch::OnUpdateSwitch() { isSliding_ = Button && (Button->UseX || Button->UseY); }

void UISwitch::LateUpdate() {
    if (!isSliding_ || !Button || Button->IsPressed()) return;
    const float target = TargetPos(), step = Speed > 0 ? host::Clock::delta / Speed : 1;
    host::Vec2 at = Button->NormalizedPos();
    for (float* part : {&at.x, &at.y}) *part += std::clamp(target - *part, -step, step);
    const float left = std::abs((Button->UseX ? at.x : at.y) - target);
    left < 0.01f ? UpdateImmediate() : Button->SetNormalizedPos(at);
}

bool UISwitch::CheckIfIgnoreColorUpdate(const UIWidget& widget) const {
    return std::ranges::any_of(IgnoreColorUpdates, [&](UIWidget* each) { return each == &widget; });
}

void UISwitch::UpdateColor(host::Color color, bool body) {
    std::vector<Ref<UIWidget>> widgets;
    if (Button) WidgetMath::CollectWidgets(Button->object(), true, widgets);
    if (Chk && body) WidgetMath::CollectWidgets(Chk->object(), true, widgets);
    for (UIWidget* widget : widgets) {
        const bool isHidden = Chk && !Chk->isChecked() && widget == Chk->checkSprite;
        if (CheckIfIgnoreColorUpdate(*widget) || (isHidden && !body)) continue;
        const float alpha = isHidden ? widget->color.a : color.a;
        widget->color = color, widget->color.a = alpha;
    }
}

}
