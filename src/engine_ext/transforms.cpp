#include "engine_ext/transforms.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine::EngineExtension {

// Converts the depth (z) of an object's children to world coordinates.
struct Depth {
    float origin = 0, scale = 1;
};
static Depth DepthIn(const SceneObject* parent) {
    if (!parent) return {};
    const Depth above = DepthIn(parent->parent());
    return {above.origin + parent->box.z * above.scale, above.scale * parent->box.scaleZ};
}

static Vec3 LocalPosition(const SceneObject& trans) {
    const Vec2 at = UIExtension::GetPositionOfPivot(trans);
    return {at.x, at.y, trans.box.z};
}
static Vec3 WorldPosition(const SceneObject& trans) {
    const Vec2 at = trans.worldPosition();
    const Depth depth = DepthIn(trans.parent());
    return {at.x, at.y, depth.origin + trans.box.z * depth.scale};
}

void SetLocalPosition(SceneObject& trans, const Sides& to) {
    const Vec3 now = LocalPosition(trans);
    UIExtension::SetPositionOfPivot(&trans, {to.x.value_or(now.x), to.y.value_or(now.y)});
    trans.box.z = to.z.value_or(now.z);
}

void SetWorldPosition(SceneObject& trans, const Sides& to) {
    const Vec3 now = WorldPosition(trans);
    trans.SetWorldPosition({to.x.value_or(now.x), to.y.value_or(now.y)});
    const Depth depth = DepthIn(trans.parent());
    if (to.z && depth.scale != 0) trans.box.z = (*to.z - depth.origin) / depth.scale;
}

void MultiplyLocalScale(SceneObject& trans, Vec3 by) {
    trans.box.scale = trans.box.scale * Vec2{by.x, by.y}, trans.box.scaleZ *= by.z;
}
void MultiplyLocalPosition(SceneObject& trans, Vec3 by) {
    const Vec3 to = LocalPosition(trans) * by;
    SetLocalPosition(trans, {to.x, to.y, to.z});
}
void MultiplyWorldPosition(SceneObject& trans, Vec3 by) {
    const Vec3 to = WorldPosition(trans) * by;
    SetWorldPosition(trans, {to.x, to.y, to.z});
}

void SetSize(SceneObject* trans, Vec2 newSize) {
    if (trans) trans->box.scale = newSize, trans->box.scaleZ = 0;
}
void SetWidth(SceneObject* trans, float newSize) {
    if (trans) SetSize(trans, {newSize, trans->box.scale.y});
}
void SetHeight(SceneObject* trans, float newSize) {
    if (trans) SetSize(trans, {trans->box.scale.x, newSize});
}

}
