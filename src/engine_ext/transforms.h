#pragma once
#include "host/object/scene_object.h"

#include <optional>

// Functions that set or multiply an object's position, size and scale. Local positions are relative to the parent's
// pivot, anchored positions to the anchors, and world positions to the root's centre.
namespace velmorine::EngineExtension {

using host::SceneObject, host::Vec2, host::Vec3;

struct Coordinates {  // std::nullopt leaves a coordinate unchanged
    std::optional<float> x, y, z;
};
void SetLocalPosition(SceneObject& object, const Coordinates& position);
inline void SetLocalPositionX(SceneObject& object, float x) { SetLocalPosition(object, {.x = x}); }
inline void SetLocalPositionY(SceneObject& object, float y) { SetLocalPosition(object, {.y = y}); }
inline void SetLocalPositionZ(SceneObject& object, float z) { SetLocalPosition(object, {.z = z}); }
inline void SetLocalPositionXY(SceneObject& object, float x, float y) { SetLocalPosition(object, {.x = x, .y = y}); }
inline void SetLocalPositionYZ(SceneObject& object, float y, float z) { SetLocalPosition(object, {.y = y, .z = z}); }
inline void SetLocalPositionXZ(SceneObject& object, float x, float z) { SetLocalPosition(object, {.x = x, .z = z}); }

void SetWorldPosition(SceneObject& object, const Coordinates& position);
inline void SetWorldPositionX(SceneObject& object, float x) { SetWorldPosition(object, {.x = x}); }
inline void SetWorldPositionY(SceneObject& object, float y) { SetWorldPosition(object, {.y = y}); }
inline void SetWorldPositionZ(SceneObject& object, float z) { SetWorldPosition(object, {.z = z}); }
inline void SetWorldPositionXY(SceneObject& object, float x, float y) { SetWorldPosition(object, {.x = x, .y = y}); }
inline void SetWorldPositionYZ(SceneObject& object, float y, float z) { SetWorldPosition(object, {.y = y, .z = z}); }
inline void SetWorldPositionXZ(SceneObject& object, float x, float z) { SetWorldPosition(object, {.x = x, .z = z}); }

inline void SetAnchoredPositionX(SceneObject& object, float x) { object.box.pos.x = x; }
inline void SetAnchoredPositionY(SceneObject& object, float y) { object.box.pos.y = y; }
inline void SetAnchoredPositionXY(SceneObject& object, float x, float y) { object.box.pos = {x, y}; }
inline void SetSizeDeltaWidth(SceneObject& object, float width) { object.box.size.x = width; }
inline void SetSizeDeltaHeight(SceneObject& object, float height) { object.box.size.y = height; }

// These functions multiply x, y and z by separate factors, or all of them by the same factor.
void MultiplyLocalScale(SceneObject& object, Vec3 factor);
void MultiplyLocalPosition(SceneObject& object, Vec3 factor);
void MultiplyWorldPosition(SceneObject& object, Vec3 factor);
inline void MultiplyLocalScale(SceneObject& object, float factor) {
    MultiplyLocalScale(object, Vec3{factor, factor, factor});
}
inline void MultiplyLocalPosition(SceneObject& object, float factor) {
    MultiplyLocalPosition(object, Vec3{factor, factor, factor});
}
inline void MultiplyWorldPosition(SceneObject& object, float factor) {
    MultiplyWorldPosition(object, Vec3{factor, factor, factor});
}

// Sets an object's size by changing its scale. This only works for objects that are one unit wide and high.
void SetSize(SceneObject* object, Vec2 newSize);
void SetWidth(SceneObject* object, float newSize);
void SetHeight(SceneObject* object, float newSize);

}
