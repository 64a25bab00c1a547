#include "host/canvas/sized.h"

namespace velmorine::host {

Vec2 SizeOf(const SceneObject& object) {
    const Vec2 anchoredPart = object.box.anchor.max - object.box.anchor.min;
    return anchoredPart == Vec2{} || !object.parent() ? object.box.size
                                                      : SizeOf(*object.parent()) * anchoredPart + object.box.size;
}

void Sized::Fit() {
    Vec2& size = object().box.size;
    if (const float width = fitWidth ? GetPreferredSize().x : -1; width >= 0) size.x += width - SizeOf(object()).x;
    if (const float height = fitHeight ? GetPreferredSize().y : -1; height >= 0) size.y += height - SizeOf(object()).y;
}

void Sized::Draw(DrawContext& context) {
    if (!fitWidth && !fitHeight) return;
    Fit();
    const Vec2 size = SizeOf(object()), pivot = object().box.pivot;
    context.rect = {size * pivot * -1, size * (Vec2{1, 1} - pivot)};
}

Vec2 PreferredSize(SceneObject& object) {
    Vec2 overridden{-1, -1}, size{-1, -1};
    for (auto& component : object.components()) {
        auto* sized = dynamic_cast<Sized*>(component.get());
        if (!sized) continue;
        const bool isOverride = dynamic_cast<LayoutElement*>(sized);
        Vec2& target = isOverride ? overridden : size;
        const Vec2 preferred = sized->GetPreferredSize();
        target = {std::max(target.x, preferred.x), std::max(target.y, preferred.y)};
    }
    const Vec2 current = SizeOf(object);
    return {overridden.x >= 0 ? overridden.x
            : size.x >= 0     ? size.x
                              : current.x,
            overridden.y >= 0 ? overridden.y
            : size.y >= 0     ? size.y
                              : current.y};
}

}
