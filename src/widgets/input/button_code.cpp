/*
 * Derives a button's area from its collider, which is looked up on the same object when none is
 * set.
 */
#include "widgets/input/button_code.h"

namespace velmorine {

UICollider* UIButtonCode::buttonCollider() {
    if (!buttonCollider_) SetButtonCollider(object().Get<UICollider>());
    return buttonCollider_;
}

void UIButtonCode::SetButtonCollider(UICollider* collider) {
    buttonCollider_ = collider;
    // Without a collider or parent, `rect` keeps its old value.
    if (!collider || !object().parent()) return;
    const host::Affine parentToRoot = object().parent()->worldPlacement().localToRoot;
    const auto [colliderToRoot, area] = collider->object().worldPlacement();
    const auto toParent = [&](float x, float y) { return parentToRoot.ApplyInverse(colliderToRoot({x, y})); };
    const host::Vec2 lowerLeft = toParent(area.min.x, area.min.y), upperRight = toParent(area.max.x, area.max.y);
    // Uses all four corners because a rotated collider's box in the parent's space can reach
    // beyond two opposite ones.
    rect = host::Rect{lowerLeft, lowerLeft}
               .ExtendedTo(upperRight)
               .ExtendedTo(toParent(area.min.x, area.max.y))
               .ExtendedTo(toParent(area.max.x, area.min.y));
}

}
