/*
 * Clamps each new content position and uses the same call to detect when the content has settled
 * after a drag.
 */
#include "engine_ext/widgets/effect/scroll_rect_ext.h"

namespace velmorine {

using host::Vec2;

void ScrollRectExt::OnBeginDrag(const host::Pointer& pointer) {
    ScrollView::OnBeginDrag(pointer);
    if (auto handler = OnBeginDragHandler) handler();
}

void ScrollRectExt::OnEndDrag(const host::Pointer& pointer) {
    ScrollView::OnEndDrag(pointer);
    isEndDrag_ = true;
}

void ScrollRectExt::SetContentAnchoredPosition(Vec2 position) {
    if (useMaxClamped)
        position = {std::min(position.x, maxClampedPosition.x), std::min(position.y, maxClampedPosition.y)};
    // The minimum is applied last, so it wins if the two limits contradict each other.
    if (useMinClamped)
        position = {std::max(position.x, minClampedPosition.x), std::max(position.y, minClampedPosition.y)};
    ScrollView::SetContentAnchoredPosition(position);
    float Vec2::* const axis = vertical ? &Vec2::y : &Vec2::x;
    if (!isEndDrag_ || std::abs(velocity.*axis) >= 1.5f || Overshoot(position) != Vec2{}) return;
    // Cleared before the handler runs, so that a handler which moves the content isn't called
    // again for the same drag.
    isEndDrag_ = false;
    if (auto handler = OnEndVelocityHandler) handler(normalizedPosition().*axis);
}

}
