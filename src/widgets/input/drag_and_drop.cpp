/*
 * Moves a target object with one touch and keeps it within a rectangle. OnPress() claims the
 * touch, OnDrag() turns its movement into a new pivot position, and SetWorldPosition() applies the
 * bounds and the locked axes. Movement is added to the already limited position, so a target held
 * at an edge turns back as soon as the touch does.
 */
#include "widgets/input/drag_and_drop.h"

#include "widgets/input/camera.h"
#include "widgets/input/collider.h"
#include "widgets/position.h"

namespace velmorine {

using host::Rect, host::SceneObject, host::Vec2;

Rect UIDragAndDrop::CalcTargetRect(Vec2 pivotPos) const {
    if (!Target) return {};
    const Rect currentRect = TargetRect();
    const Vec2 offset = pivotPos - Target->worldPosition();
    return {currentRect.min + offset, currentRect.max + offset};
}

Rect UIDragAndDrop::BoundsRect() const {
    return Bounds ? Bounds->worldPlacement().Bounds()
                  : Rect{WidgetPosition::HalfSize() * -1, WidgetPosition::HalfSize()};
}

static void CollectColliders(const SceneObject& object, std::vector<UICollider*>& colliders) {
    if (auto* collider = object.Get<UICollider>()) colliders.push_back(collider);
    for (auto& child : object.children()) CollectColliders(*child, colliders);
}

std::vector<UICollider*> UIDragAndDrop::TargetColliders() const {
    std::vector<UICollider*> colliders;
    if (Target) CollectColliders(*Target, colliders);
    return colliders;
}

void UIDragAndDrop::SetEnabled(bool value) {
    enabled = value;
    for (UICollider* collider : TargetColliders()) collider->enabled = value;
}

// A target from 90 to 110 in an area from 0 to 100 gets -10. The lower edge is tested first, so a
// target that sticks out on both sides is aligned with the lower one.
static float OffsetIntoArea(float min, float max, float areaMin, float areaMax) {
    return areaMin > min ? areaMin - min : areaMax < max ? areaMax - max : 0;
}

void UIDragAndDrop::SetWorldPosition(Vec2 pivotPos) {
    if (!Target) return;
    const Vec2 oldPos = Target->worldPosition();
    const auto [min, max] = CalcTargetRect(pivotPos);
    const Rect bounds = BoundsRect();
    Target->SetWorldPosition({UseX ? pivotPos.x + OffsetIntoArea(min.x, max.x, bounds.min.x, bounds.max.x) : oldPos.x,
                              UseY ? pivotPos.y + OffsetIntoArea(min.y, max.y, bounds.min.y, bounds.max.y) : oldPos.y});
}

void UIDragAndDrop::SetPosition(Vec2 gamePos) { SetWorldPosition(WidgetPosition::GamePosToWidgetLocalPos(gamePos)); }

Vec2 UIDragAndDrop::NormalizedPos() const {
    if (!Target) return {};
    const Rect targetRect = TargetRect(), bounds = BoundsRect();
    const Vec2 freeSpace = bounds.size() - targetRect.size(), offset = targetRect.min - bounds.min;
    // A target 20 wide that starts 40 from the left of bounds 100 wide gives 40 / 80 = 0.5.
    // Testing the free space first avoids a division by zero.
    return {UseX && freeSpace.x > 0 ? offset.x / freeSpace.x : 0, UseY && freeSpace.y > 0 ? offset.y / freeSpace.y : 0};
}

void UIDragAndDrop::SetNormalizedPos(Vec2 pos) {
    if (!Target) return;
    const Rect targetRect = TargetRect(), bounds = BoundsRect();
    const Vec2 fraction{std::clamp(pos.x, 0.f, 1.f), std::clamp(pos.y, 0.f, 1.f)};
    // Shifts the pivot by the difference between the wanted and the current lower left corner, so
    // it doesn't matter where in the target the pivot lies.
    SetWorldPosition(Target->worldPosition() + bounds.min + fraction * (bounds.size() - targetRect.size()) -
                     targetRect.min);
}

void UIDragAndDrop::OnPress(bool isPressed) {
    const MouseOrTouch& touch = *UICamera::currentTouch;
    if (isPressed) {
        if (dragId_ || !enabled || !object().isActive()) return;
        dragId_ = touch.id, isDragHold_ = DragHoldDistance > 0;
    } else if (dragId_ == touch.id) {
        dragId_.reset();
    } else {
        return;
    }
    // Calls a copy, so the callback can replace its own field or destroy this component without
    // destroying the function that is running.
    if (const auto callback = isPressed ? OnEventDragStart : OnEventDrop) callback();
}

void UIDragAndDrop::OnDrag() {
    MouseOrTouch& touch = *UICamera::currentTouch;
    if (!enabled || !object().isActive() || dragId_ != touch.id || !Target) return;
    touch.clickNotification = MouseOrTouch::BasedOnDelta;
    Vec2 movement = touch.delta * WidgetPosition::CurrentRate();
    if (isDragHold_) {
        movement = touch.totalDelta * WidgetPosition::CurrentRate();
        const float length = std::hypot(movement.x, movement.y);
        if (length < DragHoldDistance) return;
        // Takes the hold distance off the length but keeps the direction: with a distance of 10,
        // (30, 40) has length 50 and becomes (24, 32).
        isDragHold_ = false, movement = movement * (1 - DragHoldDistance / length);
    }
    SetWorldPosition(Target->worldPosition() + movement);
    if (const auto callback = OnEventDragging) callback();
}

}
