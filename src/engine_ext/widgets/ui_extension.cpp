/*
 * Measures and moves canvas objects by the position of their pivot, relative to the pivot of their
 * parent. The setters for points and edges convert their goal into a pivot position and leave the
 * move to SetPositionOfPivot. That function shifts box.pos by the distance still to go, so it
 * needs no special cases for anchors.
 */
#include "engine_ext/widgets/ui_extension.h"

namespace velmorine::UIExtension {

void MakePixelPerfect(Graphic* graphic) {
    if (!graphic) return;
    const float scale = host::Canvas::Exists() ? host::Canvas::Get().scale : 1;
    // Rounding happens after applying the canvas scale, which is then divided out again: at scale
    // 1.5, a width of 33 becomes 49.5, rounds to 50 and is stored as about 33.33.
    const Vec2 size = GetSize(&graphic->object()) * scale;
    SetSize(&graphic->object(), Vec2{std::round(size.x), std::round(size.y)} * (1 / scale));
}

Vec2 GetPositionOfPivot(const SceneObject& object) {
    host::Placement parentPlacement;
    if (const SceneObject* parent = object.parent()) {
        const Vec2 size = GetSize(parent), pivot = parent->box.pivot;
        // Puts the origin at the parent's pivot: a width of 200 with pivot 0.25 spans -50 to 150.
        parentPlacement.rect = {size * pivot * -1, size * (Vec2{1, 1} - pivot)};
    }
    return PlacementIn(parentPlacement, object.box).localToRoot.origin;
}

void SetPositionOfPivot(SceneObject* object, Vec2 position) {
    if (object) object->box.pos = object->box.pos + (position - GetPositionOfPivot(*object));
}

void SetPositionOf(Vec2 point, SceneObject* object, Vec2 position) {
    if (object) SetPositionOfPivot(object, position + (object->box.pivot - point) * GetSize(object));
}

static void SetEdge(SceneObject* object, float Vec2::* axis, float edgeFraction, float edgePosition) {
    if (!object) return;
    // Starting from the current position keeps the other axis unchanged.
    Vec2 position = GetPositionOfPivot(*object);
    // To put the right edge (fraction 1) of an object with width 40 and pivot 0.5 at 100, the
    // pivot goes to 100 + (0.5 - 1) * 40 = 80.
    position.*axis = edgePosition + (object->box.pivot.*axis - edgeFraction) * GetSize(object).*axis;
    SetPositionOfPivot(object, position);
}
void SetLeftPosition(SceneObject* object, float x) { SetEdge(object, &Vec2::x, 0, x); }
void SetRightPosition(SceneObject* object, float x) { SetEdge(object, &Vec2::x, 1, x); }
void SetTopPosition(SceneObject* object, float y) { SetEdge(object, &Vec2::y, 1, y); }
void SetBottomPosition(SceneObject* object, float y) { SetEdge(object, &Vec2::y, 0, y); }

CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float padding) {
    return CalculateCenterLeftRight(left, right, left.box.pivot.x, right.box.pivot.x, padding);
}

CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float leftPivot,
                                          float rightPivot, float padding) {
    const float leftWidth = GetWidth(&left), rightWidth = GetWidth(&right);
    const float totalWidth = leftWidth * left.box.scale.x + padding + rightWidth * right.box.scale.x;
    // X position of the left object's right edge, relative to the common centre.
    const float leftObjectEnd = leftWidth * left.box.scale.x - totalWidth / 2;
    // With widths 60 and 40, padding 10, scale 1 and pivots 0.5, the total is 110 and
    // leftObjectEnd is 5, which gives positions -25 and 35.
    return {leftObjectEnd - leftWidth * leftPivot, leftObjectEnd + padding + rightWidth * rightPivot};
}

}
