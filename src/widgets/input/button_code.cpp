#include "widgets/input/button_code.h"

namespace velmorine {

UICollider* UIButtonCode::buttonCollider() {
    if (!buttonCollider_) SetButtonCollider(object().Get<UICollider>());
    return buttonCollider_;
}

void UIButtonCode::SetButtonCollider(UICollider* collider) {
    buttonCollider_ = collider;
    if (!collider || !object().parent()) return;
    const host::Affine parent = object().parent()->Standing().toRoot;
    const auto [toRoot, area] = collider->object().Standing();
    const auto toParent = [&](float x, float y) { return parent.Back(toRoot({x, y})); };
    const host::Vec2 lowerLeft = toParent(area.min.x, area.min.y), upperRight = toParent(area.max.x, area.max.y);
    rect = host::Rect{lowerLeft, lowerLeft}
               .Around(upperRight)
               .Around(toParent(area.min.x, area.max.y))
               .Around(toParent(area.max.x, area.min.y));
}

}
