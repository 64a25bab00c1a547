/*
 * Connects a widget's touch area with UICamera. OnCreated() registers the collider with its
 * widget, AddTouchArea() adds the area if the object's layer receives events, and the pointer
 * callbacks forward the touches. Typed input passes only while the object is UICamera's selection.
 */
#include "widgets/input/collider.h"

#include "foundation/log.h"
#include "widgets/input/camera.h"
#include "widgets/widget.h"

namespace velmorine {

void UICollider::OnCreated() {
    if (auto* widget = object().Get<UIWidget>()) widget->collider = this;
    else Log("\"{}\" can't be touched: its UICollider needs a widget on the same object", object().name);
}

void UICollider::AddTouchArea(host::DrawContext context) {
    const bool receivesEvents = UICamera::eventReceiverMask >> (object().layer & 31) & 1;
    // The qualified call is needed because this class overrides Draw() with an empty body.
    if (enabled && receivesEvents && (UICamera::allowUseMouse() || UICamera::allowUseTouch())) Touchable::Draw(context);
}

void UICollider::OnDown(const host::Pointer& pointer) {
    if (!UICamera::AcceptsTouch(pointer.fingerId)) return;
    UICamera::Raycast(pointer.position);
    UICamera::Press(pointer.fingerId, pointer.position, object());
}
void UICollider::OnHold(const host::Pointer& pointer) { UICamera::Move(pointer.fingerId, pointer.position); }
void UICollider::OnUp(const host::Pointer& pointer) { UICamera::Release(pointer.fingerId, !pointer.endedNormally); }

bool UICollider::AcceptsDrag(host::Vec2) const {
    // A component counts if its type registers the name "OnDrag"; the direction plays no part.
    return std::ranges::any_of(object().components(),
                               [](auto& component) { return component->value().type->Find("OnDrag"); });
}

void UICollider::OnDeselect() {
    // Another object may already be selected, and that selection must stay.
    if (UICamera::selectedObject() == &object()) UICamera::SetSelectedObject(nullptr);
}

void UICollider::OnType(const host::Input& input) {
    if (UICamera::selectedObject() == &object()) UICamera::HandleKeys(object(), input);
}

}
