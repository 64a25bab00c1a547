#include "widgets/motion/tween_color.h"

namespace velmorine {

using host::Color;

UIWidget* TweenColor::Widget() {
    if (!widget_) widget_ = object().GetInChildren<UIWidget>(true);
    return widget_;
}

Color TweenColor::color() { return Widget() ? widget_->color : Color{0, 0, 0, 1}; }

void TweenColor::SetColor(Color color) {
    if (Widget()) widget_->color = color;
    std::erase_if(added_, [](UIWidget* each) { return !each; });
    for (UIWidget* each : added_) each->color = color;
}

void TweenColor::OnUpdate(float value) {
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
