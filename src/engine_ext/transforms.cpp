#include "engine_ext/transforms.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine::EngineExtension {

// Converts the depth (z) of an object's children to world coordinates.
struct Depth {
    float origin = 0, scale = 1;
};
static Depth DepthIn(const SceneObject* parent) {
    if (!parent) return {};
    const Depth parentDepth = DepthIn(parent->parent());
    return {parentDepth.origin + parent->box.z * parentDepth.scale, parentDepth.scale * parent->box.scaleZ};
}

static Vec3 LocalPosition(const SceneObject& object) {
    const Vec2 position = UIExtension::GetPositionOfPivot(object);
    return {position.x, position.y, object.box.z};
}
static Vec3 WorldPosition(const SceneObject& object) {
    const Vec2 position = object.worldPosition();
    const Depth depth = DepthIn(object.parent());
    return {position.x, position.y, depth.origin + object.box.z * depth.scale};
}

void SetLocalPosition(SceneObject& object, const Coordinates& position) {
    const Vec3 current = LocalPosition(object);
    UIExtension::SetPositionOfPivot(&object, {position.x.value_or(current.x), position.y.value_or(current.y)});
    object.box.z = position.z.value_or(current.z);
}

void SetWorldPosition(SceneObject& object, const Coordinates& position) {
    const Vec3 current = WorldPosition(object);
    object.SetWorldPosition({position.x.value_or(current.x), position.y.value_or(current.y)});
    const Depth depth = DepthIn(object.parent());
    if (position.z && depth.scale != 0) object.box.z = (*position.z - depth.origin) / depth.scale;
}

void MultiplyLocalScale(SceneObject& object, Vec3 factor) {
    object.box.scale = object.box.scale * Vec2{factor.x, factor.y}, object.box.scaleZ *= factor.z;
}
void MultiplyLocalPosition(SceneObject& object, Vec3 factor) {
    const Vec3 position = LocalPosition(object) * factor;
    SetLocalPosition(object, {position.x, position.y, position.z});
}
void MultiplyWorldPosition(SceneObject& object, Vec3 factor) {
    const Vec3 position = WorldPosition(object) * factor;
    SetWorldPosition(object, {position.x, position.y, position.z});
}

void SetSize(SceneObject* object, Vec2 newSize) {
    if (object) object->box.scale = newSize, object->box.scaleZ = 0;
}
void SetWidth(SceneObject* object, float newSize) {
    if (object) SetSize(object, {newSize, object->box.scale.y});
}
void SetHeight(SceneObject* object, float newSize) {
    if (object) SetSize(object, {object->box.scale.x, newSize});
}

}
