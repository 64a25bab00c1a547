#pragma once
#include "host/object/scene_object.h"

#include <cmath>
#include <optional>

namespace velmorine {

class UICollider;

// Lets the player drag an object within an area. Positions are in reference units, relative to the centre of the root.
class UIDragAndDrop : public host::Component {
public:
    Ref<host::SceneObject> Target;  // defaults to this component's object
    Ref<host::SceneObject> Bounds;  // limits where the target can move; the whole screen if null
    bool UseX = true, UseY = true;  // axes along which the target can move
    float DragHoldDistance = 0;     // units that a touch must move before the target follows
    std::function<void()> OnEventDragStart, OnEventDragging, OnEventDrop;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);                       // also enables or disables all TargetColliders()
    std::vector<UICollider*> TargetColliders() const;  // colliders on and below the target
    bool IsPressed() const { return dragId_.has_value(); }
    bool IsDragHold() const { return isDragHold_; }  // false once the last touch has moved by DragHoldDistance
    host::Rect TargetRect() const { return Target ? Target->worldPlacement().Bounds() : host::Rect{}; }
    host::Rect CalcTargetRect(host::Vec2 pivotPos) const;  // what TargetRect() would be with its pivot at `pivotPos`
    host::Rect BoundsRect() const;

    // These functions convert the position of a rectangle's pivot to that of its centre and back, or return the
    // rectangle itself. `pivot` is from (0, 0) at the lower left to (1, 1) at the upper right.
    static host::Vec2 PivotPosToCenterPos(host::Vec2 pivot, host::Vec2 pos, host::Vec2 size) {
        return MakeCenterRect(pivot, pos, size).center();
    }
    static host::Vec2 CenterPosToPivotPos(host::Vec2 pivot, host::Vec2 center, host::Vec2 size) {
        return center + (pivot - host::Vec2{0.5f, 0.5f}) * size;
    }
    static host::Rect MakeCenterRect(host::Vec2 pivot, host::Vec2 pos, host::Vec2 size) {
        return {pos - pivot * size, pos + (host::Vec2{1, 1} - pivot) * size};
    }

    // Rotates a vector clockwise by `theta` radians, or counter-clockwise by the angle with the given cosine and sine.
    static host::Vec2 VectorRotation2D(host::Vec2 v, float theta) {
        return VectorRotation2D(v, std::cos(theta), -std::sin(theta));
    }
    static host::Vec2 VectorRotation2D(host::Vec2 v, float cosT, float sinT) {
        return {v.x * cosT - v.y * sinT, v.y * cosT + v.x * sinT};
    }

    void SetWorldPosition(host::Vec2 pivotPos);  // moves the target's pivot there, or as close as the bounds allow
    void SetPosition(host::Vec2 gamePos);        // in units from the reference area's lower left corner
    host::Vec2 NormalizedPos() const;  // 0 to 1 within the bounds; 0 on axes along which the target can't move
    void SetNormalizedPos(host::Vec2 pos);

    void OnPress(bool isPressed);
    void OnDrag();
    void OnCreated() override {
        if (!Target) Target = object();
    }
    void OnStarted() override { SetWorldPosition(Target->worldPosition()); }
    static void VisitFields(auto& visit) {
        using Self = UIDragAndDrop;
        Component::VisitFields(visit), visit("Target", &Self::Target, true), visit("Bounds", &Self::Bounds, true);
        visit("UseX", &Self::UseX), visit("UseY", &Self::UseY), visit("DragHoldDistance", &Self::DragHoldDistance);
        visit("OnEventDragStart", &Self::OnEventDragStart), visit("OnEventDragging", &Self::OnEventDragging);
        visit("OnEventDrop", &Self::OnEventDrop), visit("OnPress", &Self::OnPress), visit("OnDrag", &Self::OnDrag);
    }

private:
    std::optional<int64_t> dragId_;  // the touch that can drag the target
    bool isDragHold_ = false;
};

// Forwards its object's touches to a UIDragAndDrop, by default the nearest one on or above the object.
class UIDragAndDropContents : public host::Component {
public:
    Ref<UIDragAndDrop> DragAndDropObject;
    void OnPress(bool isPressed) {
        if ((enabled || !isPressed) && DragAndDropObject) DragAndDropObject->OnPress(isPressed);
    }
    void OnDrag() {
        if (enabled && DragAndDropObject) DragAndDropObject->OnDrag();
    }
    void OnStarted() override {
        if (!DragAndDropObject) DragAndDropObject = object().GetInParents<UIDragAndDrop>();
    }
    static void VisitFields(auto& visit) {
        using Self = UIDragAndDropContents;
        Component::VisitFields(visit), visit("DragAndDropObject", &Self::DragAndDropObject, true);
        visit("OnPress", &Self::OnPress), visit("OnDrag", &Self::OnDrag);
    }
};

}
