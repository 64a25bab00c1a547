/*
 * Geometry helpers for widgets: texture coordinate conversion, bounding boxes, moves that keep a
 * rectangle in an area, spring steps and accumulated scales. Bounds are built in two stages: the
 * hierarchy is walked to gather widgets, then the corners of their image rectangles are taken
 * through world space into the units of a chosen root object. The functions keep no state between
 * calls, but the collecting ones append to the caller's vector without clearing it, and Destroy()
 * changes the scene hierarchy at once.
 */
#include "widgets/math.h"

#include "host/canvas/sized.h"
#include "widgets/image/sprite.h"
#include "widgets/root.h"

namespace velmorine::WidgetMath {

using host::Rect, host::SceneObject, host::Vec2;

// The y axis flips, so the lower pixel edge, max.y, becomes the smaller coordinate. In a 100 by
// 200 texture, pixels (10, 20) to (30, 60) become (0.1, 0.7) to (0.3, 0.9).
Rect ConvertToTexCoords(const Rect& pixels, float width, float height) {
    if (width == 0 || height == 0) return pixels;
    return {{pixels.min.x / width, 1 - pixels.max.y / height}, {pixels.max.x / width, 1 - pixels.min.y / height}};
}

Vec2 ConvertToTexCoords(Vec2 pixel, float width, float height) {
    return width == 0 || height == 0 ? pixel : Vec2{pixel.x / width, 1 - pixel.y / height};
}

Rect ConvertToPixels(const Rect& uv, float width, float height, bool round) {
    Rect pixels{{uv.min.x * width, (1 - uv.max.y) * height}, {uv.max.x * width, (1 - uv.min.y) * height}};
    // Rounds the corners, not the size, so rectangles that share an edge still share it
    // afterwards.
    if (round) pixels = {Round(pixels.min), Round(pixels.max)};
    return pixels;
}

Vec2 Round(Vec2 point) { return {std::nearbyint(point.x), std::nearbyint(point.y)}; }

// Returns the signed shift for one axis. For the range 0 to 10, a segment from 12 to 15 gives -5.
static float OffsetIntoRange(float min, float max, float rangeMin, float rangeMax) {
    // A segment longer than the range widens the range by the excess on both sides, which turns
    // "stay inside" into "keep covering". For the range 2 to 12, the segment 3 to 17 has an excess
    // of 4, is tested against -2 to 16 and moves by -1.
    const float excess = std::max(0.f, (max - min) - (rangeMax - rangeMin));
    rangeMin -= excess, rangeMax += excess;
    return std::max(0.f, rangeMin - min) - std::max(0.f, max - rangeMax);
}

Vec2 ConstrainRect(const Rect& rect, Rect area) {
    return {OffsetIntoRange(rect.min.x, rect.max.x, area.min.x, area.max.x),
            OffsetIntoRange(rect.min.y, rect.max.y, area.min.y, area.max.y)};
}

static void CollectWidgetsOnObject(const SceneObject& object, std::vector<Ref<UIWidget>>& widgets) {
    for (auto& component : object.components())
        if (auto* widget = dynamic_cast<UIWidget*>(component.get())) widgets.push_back(widget);
}

// An inactive object ends the walk for its whole subtree unless `includeInactive` is set. An
// object's own widgets come before those of its children.
void CollectWidgets(const SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& widgets) {
    if (!includeInactive && !object.isSelfActive()) return;
    CollectWidgetsOnObject(object, widgets);
    for (auto& child : object.children()) CollectWidgets(*child, includeInactive, widgets);
}

// Unlike in CollectWidgets(), an inactive object is only skipped itself; the climb goes on to its
// parent.
void CollectWidgetsAbove(const SceneObject& object, bool includeInactive, std::vector<Ref<UIWidget>>& widgets) {
    if (includeInactive || object.isSelfActive()) CollectWidgetsOnObject(object, widgets);
    if (object.parent()) CollectWidgetsAbove(*object.parent(), includeInactive, widgets);
}

Rect CalculateRelativeWidgetBounds(const SceneObject& root, const SceneObject& child) {
    std::vector<Ref<UIWidget>> widgets;
    CollectWidgets(child, /*includeInactive=*/false, widgets);
    return CalculateRelativeWidgetBounds(root, widgets);
}

Rect CalculateRelativeWidgetBounds(const SceneObject& root, std::span<const Ref<UIWidget>> widgets,
                                   const SceneObject* alwaysIncluded) {
    const host::Affine localToRoot = root.worldPlacement().localToRoot;
    Rect bounds;
    bool hasBounds = false;
    for (UIWidget* widget : widgets) {
        if (!widget || (!widget->object().isSelfActive() && &widget->object() != alwaysIncluded)) continue;
        const host::Placement placement = widget->object().worldPlacement();
        const Rect rect = widget->ImageRect(placement.rect);
        // Takes all four corners, because under rotation any of them can become the outermost one.
        for (Vec2 corner : {rect.min, Vec2{rect.max.x, rect.min.y}, rect.max, Vec2{rect.min.x, rect.max.y}}) {
            const Vec2 point = localToRoot.ApplyInverse(placement.localToRoot(corner));
            // The first point replaces the default rectangle instead of extending it; otherwise
            // the bounds would also take in that rectangle.
            bounds = std::exchange(hasBounds, true) ? bounds.ExtendedTo(point) : Rect{point, point};
        }
    }
    return bounds;
}

Rect CalculateRelativeInnerBounds(const SceneObject& root, UIWidget& widget) {
    const Ref<UIWidget> widgetRef = widget;
    // Naming the widget's own object as `alwaysIncluded` lets an inactive widget be measured too.
    const Rect bounds = CalculateRelativeWidgetBounds(root, {&widgetRef, 1}, &widget.object());
    auto* sprite = dynamic_cast<UISprite*>(&widget);
    const Rect border = sprite ? sprite->border() : Rect{};
    return {bounds.min + border.min, bounds.max - border.max};
}

// Lays out both widths and the gap as one block centred on 0, then adds each pivot's share of its
// width. Widths 40 and 20 with spacing 10 start at -35; with pivots of 0.5 the positions are -15
// and 25.
CenterPositionAB CalculateCenterLeftRight(const UIWidget& left, const UIWidget& right, float spacing) {
    const float leftWidth = left.size().x, rightWidth = right.size().x;
    const float startX = (leftWidth + spacing + rightWidth) * -0.5f;
    return {startX + leftWidth * left.object().box.pivot.x,
            startX + leftWidth + spacing + rightWidth * right.object().box.pivot.x};
}

// Compounds the step per millisecond, so two frames of 8 ms cover as much as one of 16 ms.
// Strength 10 over 16 ms gives 1 - 0.99^16, about 0.15. A time that rounds to 0 ms gives 0 at any
// strength.
float SpringLerp(float strength, float deltaTime) {
    return 1 - std::pow(std::clamp(1 - strength * 0.001f, 0.f, 1.f), std::nearbyint(deltaTime * 1000));
}

}

void velmorine::WidgetTools::Destroy(host::SceneObject* object) {
    if (!object) return;
    object->Destroy();
    if (!object->parent()) return;
    if (!object->isActive()) object->SetActive(false);  // leaving an inactive parent must not activate the object
    object->visible = false;
    object->MoveTo(host::Scene::Get().root);
}

namespace velmorine::WidgetExtension {

using host::SceneObject, host::Vec2;

// Multiplies the scales from the object up to, but not including, `root`. A scale of 2 under a
// parent of 0.5 gives 1.
static Vec2 ScaleRelativeTo(const SceneObject& object, const SceneObject* root) {
    Vec2 scale = object.box.scale;
    // Starting at the parent, the loop would never meet `root` here and would multiply in
    // everything above it.
    if (&object == root) return scale;
    for (auto* ancestor = object.parent(); ancestor && ancestor != root; ancestor = ancestor->parent())
        scale = scale * ancestor->box.scale;
    return scale;
}

// Without a panel, the widget serves as its own root, so only its own scale counts.
Vec2 LastWidgetScale(const UIWidget& widget) {
    const UIPanel* panel = widget.panel();
    return ScaleRelativeTo(widget.object(), panel ? &panel->object() : &widget.object());
}

Vec2 LastWidgetScale(const SceneObject& object) { return ScaleRelativeTo(object, &UIRoot::list().at(0)->object()); }

}
