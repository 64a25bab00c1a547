#pragma once
#include "widgets/widget.h"

#include <span>

namespace velmorine::WidgetMath {

// These functions convert between texture pixels, measured from the upper left corner, and texture coordinates,
// measured from the lower left corner. If `width` or `height` is 0, ConvertToTexCoords() returns its input.
host::Rect ConvertToTexCoords(const host::Rect& pixels, float width, float height);
host::Vec2 ConvertToTexCoords(host::Vec2 pixel, float width, float height);
host::Rect ConvertToPixels(const host::Rect& uv, float width, float height, bool round);

host::Vec2 Round(host::Vec2 point);

// Returns how far `rect` must move to be inside `area` or, if it is larger, to cover `area`.
host::Vec2 ConstrainRect(const host::Rect& rect, host::Rect area);

// These functions return the bounding box of widgets, in the local units of `root`. Objects whose isSelfActive() is
// false are ignored, except for `alwaysIncluded`; the first function also ignores everything below them. The result is
// empty if there are no widgets.
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, const host::SceneObject& child);
host::Rect CalculateRelativeWidgetBounds(const host::SceneObject& root, std::span<const Ref<UIWidget>> widgets,
                                         const host::SceneObject* alwaysIncluded = nullptr);

// Returns the bounding box of a widget without its border, even if the widget is inactive.
host::Rect CalculateRelativeInnerBounds(const host::SceneObject& root, UIWidget& widget);

// The x positions that centre two widgets around 0, side by side with `spacing` between them.
struct CenterPositionAB {
    float posA, posB;
};
CenterPositionAB CalculateCenterLeftRight(const UIWidget& left, const UIWidget& right, float spacing);

// These functions append the widgets on and below an object, or on and above it, to `widgets`.
void CollectWidgets(const host::SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& widgets);
void CollectWidgetsAbove(const host::SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& widgets);

// Returns the fraction of the remaining distance that a spring covers in `deltaTime` seconds (rounded to milliseconds).
// A strength of 1000 covers the whole distance in one millisecond.
float SpringLerp(float strength, float deltaTime);
template <class T> T SpringLerp(T from, T to, float strength, float deltaTime) {
    return from + (to - from) * SpringLerp(strength, deltaTime);
}

}

namespace velmorine::WidgetTools {

// Hides an object and immediately moves it to the scene's root. The object is destroyed at the end of the frame.
void Destroy(host::SceneObject* object);

}

namespace velmorine::WidgetExtension {

// Returns the scale of a widget relative to its panel, or of an object relative to the first UIRoot.
host::Vec2 LastWidgetScale(const UIWidget& widget);
host::Vec2 LastWidgetScale(const host::SceneObject& object);  // throws std::out_of_range if no UIRoot is active

}
