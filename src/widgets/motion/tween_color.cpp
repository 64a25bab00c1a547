#include "widgets/motion/tween_color.h"

namespace velmorine {

using host::Color;

void TweenColor::Find() {
    if (!widget_) widget_ = object().GetInChildren<UIWidget>(true);
    if (!mesh_) mesh_ = object().Get<UIMeshRenderer>();
}

Color TweenColor::color() {
    Find();
    return widget_ ? widget_->color : mesh_ ? mesh_->color : Color{0, 0, 0, 1};
}

void TweenColor::SetColor(Color color) {
    Find();
    if (widget_) widget_->color = color;
    if (mesh_) mesh_->color = color;
    std::erase_if(added_, [](UIWidget* widget) { return !widget; });
    for (UIWidget* widget : added_) widget->color = color;
}

void TweenColor::OnUpdate(float value, bool) {
    const auto mix = [&](float a, float b) { return a + (b - a) * value; };
    SetColor({mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)});
}

TweenColor& TweenColor::Begin(host::SceneObject& object, float duration, Color color) {
    auto& tween = Of<TweenColor>(object);
    tween.from = tween.color(), tween.to = color;
    tween.Restart(duration);
    return tween;
}

}
