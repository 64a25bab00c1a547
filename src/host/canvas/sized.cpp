/*
 * Computes actual sizes from anchors and resizes objects to the size their components prefer. A
 * negative preference means none, while 0 is a real one.
 */
#include "host/canvas/sized.h"

namespace velmorine::host {

Vec2 SizeOf(const SceneObject& object) {
    const Vec2 anchorSpan = object.box.anchor.max - object.box.anchor.min;
    // With separate anchors, box.size is a difference from the parent's share: a parent 200 wide,
    // a span of 1 and a size of -20 give 180.
    return anchorSpan == Vec2{} || !object.parent() ? object.box.size
                                                    : SizeOf(*object.parent()) * anchorSpan + object.box.size;
}

void SizedComponent::ApplyPreferredSize() {
    Vec2& size = object().box.size;
    // Adding the difference also works for stretched objects: to get from 180 to 150, -20 becomes
    // -50. The width comes first because the preferred height may depend on it.
    if (const float width = fitWidth ? GetPreferredSize().x : -1; width >= 0) size.x += width - SizeOf(object()).x;
    if (const float height = fitHeight ? GetPreferredSize().y : -1; height >= 0) size.y += height - SizeOf(object()).y;
}

void SizedComponent::Draw(DrawContext& context) {
    if (!fitWidth && !fitHeight) return;
    ApplyPreferredSize();
    const Vec2 size = SizeOf(object()), pivot = object().box.pivot;
    context.rect = {size * pivot * -1, size * (Vec2{1, 1} - pivot)};
}

Vec2 PreferredSize(SceneObject& object) {
    Vec2 overrideSize{-1, -1}, componentSize{-1, -1};
    for (auto& component : object.components()) {
        auto* sizedComponent = dynamic_cast<SizedComponent*>(component.get());
        if (!sizedComponent) continue;
        const bool isOverride = dynamic_cast<LayoutElement*>(sizedComponent);
        Vec2& largestSize = isOverride ? overrideSize : componentSize;
        const Vec2 preferred = sizedComponent->GetPreferredSize();
        largestSize = {std::max(largestSize.x, preferred.x), std::max(largestSize.y, preferred.y)};
    }
    const Vec2 currentSize = SizeOf(object);
    // Each axis is chosen separately: a LayoutElement with {200, -1} and another component with
    // {120, 30} give {200, 30}.
    return {overrideSize.x >= 0    ? overrideSize.x
            : componentSize.x >= 0 ? componentSize.x
                                   : currentSize.x,
            overrideSize.y >= 0    ? overrideSize.y
            : componentSize.y >= 0 ? componentSize.y
                                   : currentSize.y};
}

}
