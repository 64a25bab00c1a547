#pragma once
#include "widgets/widget.h"

#include <span>

namespace velmorine::WidgetMath {

// How far a rectangle must move to lie inside the area. Where it is larger than that, it may stand out on both sides.
host::Vec2 ConstrainRect(const host::Rect& rect, host::Rect area);

// The rectangle round widgets, in the units of `root`, from its pivot: round all active ones on and below `child`, or
// those given whose objects are active themselves. Without any, it is empty and lies at the pivot.
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, const host::SceneObject& child);
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, std::span<const Ref<UIWidget>> widgets);

// Where two widgets stand, so that they and the space between them are in the middle.
struct CenterPositionAB {
    float posA, posB;
};
CenterPositionAB CalculateCenterLeftRight(const UIWidget& left, const UIWidget& right, float space);

// All widgets on and below an object.
void CollectWidgets(const host::SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& found);

// The part of its way that a spring goes in that time. A strength of 1000 is all of it within a millisecond.
float SpringLerp(float strength, float deltaTime);
template <class T> T SpringLerp(T from, T to, float strength, float deltaTime) {
    return from + (to - from) * SpringLerp(strength, deltaTime);
}

}
