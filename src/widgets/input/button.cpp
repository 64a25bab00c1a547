/*
 * Keeps the enabled state in the collider alone and updates the colour only when SetEnabled()
 * really changes that state.
 */
#include "widgets/input/button.h"

#include "widgets/input/collider.h"

namespace velmorine {

bool UIButton::isEnabled() const {
    auto* collider = object().Get<UICollider>();
    return collider && collider->enabled;
}

void UIButton::SetEnabled(bool value, bool immediate) {
    auto* collider = object().Get<UICollider>();
    if (collider && std::exchange(collider->enabled, value) != value) UpdateColor(value, immediate);
}

}
