/*
 * Drives a TweenColor on the target to show the normal or pressed colour. OnCreated() sets up the
 * tween, and ShowColor() starts each change.
 */
#include "widgets/input/button_color.h"

#include "widgets/math.h"
#include "widgets/motion/tween_color.h"

namespace velmorine {

void UIButtonColor::OnCreated() {
    if (!tweenTarget) tweenTarget = object();
    auto* tween = tweenTarget->Get<TweenColor>();
    if (!tween) tween = &tweenTarget->Add<TweenColor>();
    // Equal ends keep the tween at the default colour until a change begins.
    tween->from = tween->to = defaultColor;
    std::vector<Ref<UIWidget>> additionalWidgets;
    for (host::SceneObject* root : includeHierarchy)
        if (root) WidgetMath::CollectWidgets(*root, /*includeInactive=*/true, additionalWidgets);
    for (UIWidget* widget : additionalWidgets) tween->AddWidget(widget);
}

void UIButtonColor::OnDisabled() {
    // OnEnabled() sets this flag, so repeated calls reset the colour once. The tween is then
    // stopped so that it can't overwrite the reset.
    if (!std::exchange(mustResetColor_, false)) return;
    if (auto* tween = tweenTarget ? tweenTarget->Get<TweenColor>() : nullptr)
        tween->SetColor(defaultColor), tween->enabled = false;
}

void UIButtonColor::PressColor(bool pressing) {
    ShowColor(pressing ? pressed : defaultColor, /*immediate=*/false);
    isPressed = pressing;
}

void UIButtonColor::ShowColor(host::Color color, bool immediate) {
    if (tweenTarget) TweenColor::Begin(*tweenTarget, immediate ? 0 : duration, color);
}

}
