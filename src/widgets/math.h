#pragma once
#include "widgets/widget.h"

#include <span>

namespace velmorine::WidgetMath {

// From pixels of a texture, counted from its upper left corner, to texture coordinates, counted from the lower left
// one, and back. Without a size nothing changes.
host::Rect ConvertToTexCoords(const host::Rect& pixels, float width, float height);
host::Vec2 ConvertToTexCoords(host::Vec2 pixel, float width, float height);
host::Rect ConvertToPixels(const host::Rect& uv, float width, float height, bool round);

host::Vec2 Round(host::Vec2 at);  // to whole numbers

// How far a rectangle must move to lie inside the area. Where it is larger than that, it may stand out on both sides.
host::Vec2 ConstrainRect(const host::Rect& rect, host::Rect area);

// The rectangle round widgets, in the units of `root`, from its pivot: round all active ones on and below `child`, or
// those given whose objects are active themselves, or are `always`. Without any, it is empty and lies at the pivot.
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, const host::SceneObject& child);
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, std::span<const Ref<UIWidget>> widgets,
                                         const host::SceneObject* always = nullptr);

// The same round what a widget has inside its border, active or not.
host::Rect CalculateRelativeInnerBounds(const host::SceneObject& root, UIWidget& widget);

// Where two widgets stand, so that they and the space between them are in the middle.
struct CenterPositionAB {
    float posA, posB;
};
CenterPositionAB CalculateCenterLeftRight(const UIWidget& left, const UIWidget& right, float space);

// All widgets on and below an object, or on and above it.
void CollectWidgets(const host::SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& found);
void CollectWidgetsAbove(const host::SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& found);

// The part of its way that a spring goes in that time, in whole milliseconds. A strength of 1000 is all of it in one.
float SpringLerp(float strength, float deltaTime);
template <class T> T SpringLerp(T from, T to, float strength, float deltaTime) {
    return from + (to - from) * SpringLerp(strength, deltaTime);
}

}

namespace velmorine::WidgetTools {

// Leaves its parent at once, and is seen no more; it ends with the frame, as SceneObject::Destroy says.
void Destroy(host::SceneObject* object);

}

namespace velmorine::WidgetExtension {

// The scale of an object times those of all above it, up to where the scale no longer counts: a widget's panel, or the
// first UIRoot.
host::Vec2 LastWidgetScale(const UIWidget& widget);
host::Vec2 LastWidgetScale(const host::SceneObject& object);  // throws std::out_of_range without a UIRoot

}
