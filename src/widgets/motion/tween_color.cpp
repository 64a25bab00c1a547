/*
 * Blends between two colours and writes the result to a widget, a mesh and any added widgets. The
 * base class drives OnUpdate() with an eased value, and the targets are looked up on first use and
 * again whenever a reference is empty.
 */
#include "widgets/motion/tween_color.h"

namespace velmorine {

using host::Color;

void TweenColor::FindTargets() {
    if (!widget_) widget_ = object().GetInChildren<UIWidget>(true);
    if (!mesh_) mesh_ = object().Get<UIMeshRenderer>();
}

Color TweenColor::color() {
    FindTargets();
    // The widget's colour takes priority over the mesh's; with neither, the result is opaque
    // black.
    return widget_ ? widget_->color : mesh_ ? mesh_->color : Color{0, 0, 0, 1};
}

void TweenColor::SetColor(Color color) {
    FindTargets();
    if (widget_) widget_->color = color;
    if (mesh_) mesh_->color = color;
    std::erase_if(addedWidgets_, [](UIWidget* widget) { return !widget; });
    for (UIWidget* widget : addedWidgets_) widget->color = color;
}

void TweenColor::OnUpdate(float value, bool) {
    const auto blend = [&](float start, float end) { return start + (end - start) * value; };
    SetColor({blend(from.r, to.r), blend(from.g, to.g), blend(from.b, to.b), blend(from.a, to.a)});
}

TweenColor& TweenColor::Begin(host::SceneObject& object, float duration, Color color) {
    auto& tween = GetOrAdd<TweenColor>(object);
    // Both ends must be set before Restart(), which shows `to` at once if the duration is 0.
    tween.from = tween.color(), tween.to = color;
    tween.Restart(duration);
    return tween;
}

}
