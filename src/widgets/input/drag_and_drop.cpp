#include "widgets/input/drag_and_drop.h"

#include "widgets/input/camera.h"
#include "widgets/input/collider.h"
#include "widgets/position.h"

namespace velmorine {

using host::Rect, host::SceneObject, host::Vec2;

Rect UIDragAndDrop::CalcTargetRect(Vec2 pivot) const {
    if (!Target) return {};
    const Rect now = TargetRect();
    const Vec2 way = pivot - Target->worldPosition();
    return {now.min + way, now.max + way};
}

Rect UIDragAndDrop::BoundsRect() const {
    return Bounds ? Bounds->Standing().Around() : Rect{WidgetPosition::Half() * -1, WidgetPosition::Half()};
}

static void Collect(const SceneObject& object, std::vector<UICollider*>& found) {
    if (auto* collider = object.Get<UICollider>()) found.push_back(collider);
    for (auto& child : object.children()) Collect(*child, found);
}

std::vector<UICollider*> UIDragAndDrop::TargetColliders() const {
    std::vector<UICollider*> found;
    if (Target) Collect(*Target, found);
    return found;
}

void UIDragAndDrop::SetEnabled(bool value) {
    enabled = value;
    for (UICollider* collider : TargetColliders()) collider->enabled = value;
}

static float Inside(float min, float max, float areaMin, float areaMax) {
    return areaMin > min ? areaMin - min : areaMax < max ? areaMax - max : 0;
}

void UIDragAndDrop::SetWorldPosition(Vec2 pivot) {
    if (!Target) return;
    const Vec2 now = Target->worldPosition();
    const auto [min, max] = CalcTargetRect(pivot);
    const Rect area = BoundsRect();
    Target->SetWorldPosition({UseX ? pivot.x + Inside(min.x, max.x, area.min.x, area.max.x) : now.x,
                              UseY ? pivot.y + Inside(min.y, max.y, area.min.y, area.max.y) : now.y});
}

void UIDragAndDrop::SetPosition(Vec2 gamePos) { SetWorldPosition(WidgetPosition::GamePosToWidgetLocalPos(gamePos)); }

Vec2 UIDragAndDrop::NormalizedPos() const {
    if (!Target) return {};
    const Rect target = TargetRect(), area = BoundsRect();
    const Vec2 room = area.size() - target.size(), way = target.min - area.min;
    return {UseX && room.x > 0 ? way.x / room.x : 0, UseY && room.y > 0 ? way.y / room.y : 0};
}

void UIDragAndDrop::SetNormalizedPos(Vec2 pos) {
    if (!Target) return;
    const Rect target = TargetRect(), area = BoundsRect();
    const Vec2 part{std::clamp(pos.x, 0.f, 1.f), std::clamp(pos.y, 0.f, 1.f)};
    SetWorldPosition(Target->worldPosition() + area.min + part * (area.size() - target.size()) - target.min);
}

void UIDragAndDrop::OnPress(bool isPressed) {
    const MouseOrTouch& touch = *UICamera::currentTouch;
    if (isPressed) {
        if (dragId_ || !enabled || !object().active()) return;
        dragId_ = touch.id, isDragHold_ = DragHoldDistance > 0;
    } else if (dragId_ == touch.id) {
        dragId_.reset();
    } else {
        return;
    }
    if (const auto call = isPressed ? OnEventDragStart : OnEventDrop) call();
}

void UIDragAndDrop::OnDrag() {
    MouseOrTouch& touch = *UICamera::currentTouch;
    if (!enabled || !object().active() || dragId_ != touch.id || !Target) return;
    touch.clickNotification = MouseOrTouch::BasedOnDelta;
    Vec2 way = touch.delta * WidgetPosition::CurrentRate();
    if (isDragHold_) {
        way = touch.totalDelta * WidgetPosition::CurrentRate();
        const float length = std::hypot(way.x, way.y);
        if (length < DragHoldDistance) return;
        isDragHold_ = false, way = way * (1 - DragHoldDistance / length);
    }
    SetWorldPosition(Target->worldPosition() + way);
    if (const auto call = OnEventDragging) call();
}

}
