#include "engine_ext/widgets/ui_extension.h"

namespace velmorine::UIExtension {

void MakePixelPerfect(Graphic* graphic) {
    if (!graphic) return;
    const float scale = host::Canvas::Exists() ? host::Canvas::Get().scale : 1;
    const Vec2 size = GetSize(&graphic->object()) * scale;
    SetSize(&graphic->object(), Vec2{std::round(size.x), std::round(size.y)} * (1 / scale));
}

Vec2 GetPositionOfPivot(const SceneObject& trans) {
    host::Stand parent;
    if (const SceneObject* above = trans.parent()) {
        const Vec2 size = GetSize(above), pivot = above->box.pivot;
        parent.rect = {size * pivot * -1, size * (Vec2{1, 1} - pivot)};
    }
    return StandIn(parent, trans.box).toRoot.origin;
}

void SetPositionOfPivot(SceneObject* trans, Vec2 at) {
    if (trans) trans->box.pos = trans->box.pos + (at - GetPositionOfPivot(*trans));
}

void SetPositionOf(Vec2 point, SceneObject* trans, Vec2 at) {
    if (trans) SetPositionOfPivot(trans, at + (trans->box.pivot - point) * GetSize(trans));
}

static void SetEdge(SceneObject* trans, float Vec2::* axis, float edge, float at) {
    if (!trans) return;
    Vec2 position = GetPositionOfPivot(*trans);
    position.*axis = at + (trans->box.pivot.*axis - edge) * GetSize(trans).*axis;
    SetPositionOfPivot(trans, position);
}
void SetLeftPosition(SceneObject* trans, float x) { SetEdge(trans, &Vec2::x, 0, x); }
void SetRightPosition(SceneObject* trans, float x) { SetEdge(trans, &Vec2::x, 1, x); }
void SetTopPosition(SceneObject* trans, float y) { SetEdge(trans, &Vec2::y, 1, y); }
void SetBottomPosition(SceneObject* trans, float y) { SetEdge(trans, &Vec2::y, 0, y); }

CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float padding) {
    return CalculateCenterLeftRight(left, right, left.box.pivot.x, right.box.pivot.x, padding);
}

CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float leftPivot,
                                          float rightPivot, float padding) {
    const float leftWidth = GetWidth(&left), rightWidth = GetWidth(&right);
    const float total = leftWidth * left.box.scale.x + padding + rightWidth * right.box.scale.x;
    const float edge = leftWidth * left.box.scale.x - total / 2;  // right edge of the left object
    return {edge - leftWidth * leftPivot, edge + padding + rightWidth * rightPivot};
}

}
