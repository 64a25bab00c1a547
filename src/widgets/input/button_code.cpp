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
    const auto [toRoot, own] = collider->object().Standing();
    const auto at = [&](float x, float y) { return parent.Back(toRoot({x, y})); };
    const host::Vec2 low = at(own.min.x, own.min.y), high = at(own.max.x, own.max.y);
    rect = host::Rect{low, low}.Around(high).Around(at(own.min.x, own.max.y)).Around(at(own.max.x, own.min.y));
}

}
