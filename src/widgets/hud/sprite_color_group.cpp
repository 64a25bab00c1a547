/*
 * Writes one colour to widgets collected in advance, and only when it changes, so a colour set on
 * a widget elsewhere lasts until then.
 */
#include "widgets/hud/sprite_color_group.h"

#include "widgets/math.h"

namespace velmorine {

void UISpriteColorGroup::OnCreated() {
    initialColor_ = Color;
    // Treats the first colour as applied, so widgets keep their own alpha until Color.a changes.
    if (AlphaHideAnim) lastColor_ = Color;
    Refresh();
}

void UISpriteColorGroup::Refresh() {
    widgets_.clear();
    if (Bases.empty()) Bases.emplace_back();
    if (!Bases[0]) Bases[0] = object();
    for (host::SceneObject* base : Bases)
        if (base) WidgetMath::CollectWidgets(*base, /*includeInactive=*/true, widgets_);
}

void UISpriteColorGroup::LateUpdate() {
    if (AlphaOnly || AlphaHideAnim ? Color.a != lastColor_.a : Color != lastColor_) ForceUpdate(Color);
}

void UISpriteColorGroup::ForceUpdate(host::Color color) {
    lastColor_ = Color = color;
    for (UIWidget* widget : widgets_) {
        if (!widget || std::ranges::any_of(Ignores, [&](UIWidget* ignored) { return ignored == widget; })) continue;
        // A widget with alpha 0.5 stays there at 0.8 but drops to 0.3 at 0.3.
        if (AlphaHideAnim) widget->color.a = std::min(widget->color.a, color.a);
        else if (AlphaOnly) widget->color.a = color.a;
        else widget->color = color;
    }
}

}
