#include "widgets/math.h"

#include "host/canvas/sized.h"

namespace velmorine::WidgetMath {

using host::Rect, host::SceneObject, host::Vec2;

static float Constrain(float min, float max, float areaMin, float areaMax) {
    const float excess = std::max(0.f, (max - min) - (areaMax - areaMin));
    areaMin -= excess, areaMax += excess;
    return std::max(0.f, areaMin - min) - std::max(0.f, max - areaMax);
}

Vec2 ConstrainRect(const Rect& rect, Rect area) {
    return {Constrain(rect.min.x, rect.max.x, area.min.x, area.max.x),
            Constrain(rect.min.y, rect.max.y, area.min.y, area.max.y)};
}

void CollectWidgets(const SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& found) {
    if (!includeInactive && !object.activeSelf()) return;
    for (auto& component : object.components())
        if (auto* widget = dynamic_cast<UIWidget*>(component.get())) found.push_back(widget);
    for (auto& child : object.children()) CollectWidgets(*child, includeInactive, found);
}

Rect CalculateRelativeWidgetBounds(const SceneObject& root, const SceneObject& child) {
    std::vector<Ref<UIWidget>> widgets;
    CollectWidgets(child, false, widgets);
    return CalculateRelativeWidgetBounds(root, widgets);
}

Rect CalculateRelativeWidgetBounds(const SceneObject& root, std::span<const Ref<UIWidget>> widgets) {
    const host::Affine toRoot = root.Standing().toRoot;
    Rect bounds;
    bool any = false;
    for (UIWidget* widget : widgets) {
        if (!widget || !widget->object().activeSelf()) continue;
        const host::Stand stand = widget->object().Standing();
        for (Vec2 corner : {stand.rect.min, Vec2{stand.rect.max.x, stand.rect.min.y}, stand.rect.max,
                            Vec2{stand.rect.min.x, stand.rect.max.y}}) {
            const Vec2 at = toRoot.Back(stand.toRoot(corner));
            bounds = std::exchange(any, true) ? bounds.Around(at) : Rect{at, at};
        }
    }
    return bounds;
}

CenterPositionAB CalculateCenterLeftRight(const UIWidget& left, const UIWidget& right, float space) {
    const float a = left.size().x, b = right.size().x, start = (a + space + b) * -0.5f;
    return {start + a * left.object().box.pivot.x, start + a + space + b * right.object().box.pivot.x};
}

float SpringLerp(float strength, float deltaTime) {
    return 1 - std::pow(std::clamp(1 - strength * 0.001f, 0.f, 1.f), deltaTime * 1000);
}

}
