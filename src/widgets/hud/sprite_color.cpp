/*
 * Keeps Color and the colour of Widget in step in both directions. LateUpdate() compares each with
 * lastColor_, the colour applied last, to find out which side has changed, and then passes the
 * change on to the other side and the additional widgets.
 */
#include "widgets/hud/sprite_color.h"

namespace velmorine {

using host::Color;

void UISpriteColor::OnCreated() {
    if (!Widget) Widget = object().Get<UIWidget>();
    initialColor_ = Color;
}

bool UISpriteColor::IsDifferent(host::Color left, host::Color right) const {
    return IsAlphaOnly ? left.a != right.a : left != right;
}

// With IsAlphaOnly, the target keeps its red, green and blue.
void UISpriteColor::CopyColor(host::Color& target, host::Color color) const {
    IsAlphaOnly ? void(target.a = color.a) : void(target = color);
}

void UISpriteColor::ApplyColor(host::Color color) {
    CopyColor(lastColor_, color), CopyColor(Widget->color, color);
    ApplyToAdditionalWidgets();
}

void UISpriteColor::ApplyToAdditionalWidgets() {
    for (UIWidget* widget : AdditionalWidgets)
        if (widget) CopyColor(widget->color, lastColor_);
}

void UISpriteColor::LateUpdate() {
    if (!Widget) return;
    // Checked first, so this component wins if both sides have changed.
    if (IsDifferent(FinalColor(), lastColor_)) return ApplyColor(FinalColor());
    if (IsDifferent(Widget->color, lastColor_)) ForceUpdate(Widget->color);
}

void UISpriteColor::ForceUpdate(host::Color color) {
    if (!Widget) return;
    CopyColor(Color, color), ApplyColor(color);
}

void UISpriteColor::ForceUpdateAlpha(float alpha) {
    if (!Widget) return;
    Color.a = Widget->color.a = lastColor_.a = alpha;
    ApplyToAdditionalWidgets();
}

}
