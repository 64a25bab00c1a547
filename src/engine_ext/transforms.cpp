#include "engine_ext/transforms.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine::EngineExtension {

// Converts the depth (z) of an object's children to world coordinates.
struct DepthTransform {
    float origin = 0, scale = 1;
};
static DepthTransform GetDepthTransform(const SceneObject* object) {
    if (!object) return {};
    const DepthTransform parentDepth = GetDepthTransform(object->parent());
    return {parentDepth.origin + object->box.z * parentDepth.scale, parentDepth.scale * object->box.scaleZ};
}

static Vec3 GetLocalPosition(const SceneObject& object) {
    const Vec2 position = UIExtension::GetPositionOfPivot(object);
    return {position.x, position.y, object.box.z};
}
static Vec3 GetWorldPosition(const SceneObject& object) {
    const Vec2 position = object.worldPosition();
    const DepthTransform parentDepth = GetDepthTransform(object.parent());
    return {position.x, position.y, parentDepth.origin + object.box.z * parentDepth.scale};
}

void SetLocalPosition(SceneObject& object, const Coordinates& position) {
    const Vec3 currentPosition = GetLocalPosition(object);
    UIExtension::SetPositionOfPivot(&object,
                                    {position.x.value_or(currentPosition.x), position.y.value_or(currentPosition.y)});
    object.box.z = position.z.value_or(currentPosition.z);
}

void SetWorldPosition(SceneObject& object, const Coordinates& position) {
    const Vec3 currentPosition = GetWorldPosition(object);
    object.SetWorldPosition({position.x.value_or(currentPosition.x), position.y.value_or(currentPosition.y)});
    const DepthTransform parentDepth = GetDepthTransform(object.parent());
    if (position.z && parentDepth.scale != 0) object.box.z = (*position.z - parentDepth.origin) / parentDepth.scale;
}

void MultiplyLocalScale(SceneObject& object, Vec3 factor) {
    object.box.scale = object.box.scale * Vec2{factor.x, factor.y}, object.box.scaleZ *= factor.z;
}
void MultiplyLocalPosition(SceneObject& object, Vec3 factor) {
    const Vec3 position = GetLocalPosition(object) * factor;
    SetLocalPosition(object, {position.x, position.y, position.z});
}
void MultiplyWorldPosition(SceneObject& object, Vec3 factor) {
    const Vec3 position = GetWorldPosition(object) * factor;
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
