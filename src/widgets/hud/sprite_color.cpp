#include "widgets/hud/sprite_color.h"

namespace velmorine {

using host::Color;

void UISpriteColor::Created() {
    if (!Widget) Widget = object().Get<UIWidget>();
    initial_ = Color;
}

bool UISpriteColor::Differs(host::Color a, host::Color b) const { return IsAlphaOnly ? a.a != b.a : a != b; }

void UISpriteColor::Paint(host::Color color) {
    const auto paint = [&](UIWidget& widget) {
        IsAlphaOnly ? void(widget.color.a = color.a) : void(widget.color = color);
    };
    last_ = color;
    paint(*Widget);
    for (UIWidget* each : AdditionalWidgets)
        if (each) paint(*each);
}

void UISpriteColor::LateUpdate() {
    if (!Widget) return;
    if (Differs(FinalColor(), last_)) return Paint(FinalColor());
    const host::Color given = Widget->color;
    if (!Differs(given, last_)) return;
    IsAlphaOnly ? void(Color.a = given.a) : void(Color = given);
    Paint(given);
}

void UISpriteColor::ForceUpdate(host::Color color) {
    if (!Widget) return;
    IsAlphaOnly ? void(Color.a = color.a) : void(Color = color);
    Paint(color);
}

void UISpriteColor::ForceUpdateAlpha(float alpha) { ForceUpdate({Color.r, Color.g, Color.b, alpha}); }

}
