#pragma once
#include "host/object/scene_object.h"

#include <optional>

// Functions that set or multiply an object's position and size. Local positions are relative to the parent's pivot,
// anchored positions to the anchors, and world positions to the centre of the root.
namespace velmorine::EngineExtension {

using host::SceneObject, host::Vec2, host::Vec3;

struct Sides {  // coordinates to set; empty ones keep their value
    std::optional<float> x, y, z;
};
void SetLocalPosition(SceneObject& trans, const Sides& to);
inline void SetLocalPositionX(SceneObject& trans, float x) { SetLocalPosition(trans, {.x = x}); }
inline void SetLocalPositionY(SceneObject& trans, float y) { SetLocalPosition(trans, {.y = y}); }
inline void SetLocalPositionZ(SceneObject& trans, float z) { SetLocalPosition(trans, {.z = z}); }
inline void SetLocalPositionXY(SceneObject& trans, float x, float y) { SetLocalPosition(trans, {.x = x, .y = y}); }
inline void SetLocalPositionYZ(SceneObject& trans, float y, float z) { SetLocalPosition(trans, {.y = y, .z = z}); }
inline void SetLocalPositionXZ(SceneObject& trans, float x, float z) { SetLocalPosition(trans, {.x = x, .z = z}); }

void SetWorldPosition(SceneObject& trans, const Sides& to);
inline void SetWorldPositionX(SceneObject& trans, float x) { SetWorldPosition(trans, {.x = x}); }
inline void SetWorldPositionY(SceneObject& trans, float y) { SetWorldPosition(trans, {.y = y}); }
inline void SetWorldPositionZ(SceneObject& trans, float z) { SetWorldPosition(trans, {.z = z}); }
inline void SetWorldPositionXY(SceneObject& trans, float x, float y) { SetWorldPosition(trans, {.x = x, .y = y}); }
inline void SetWorldPositionYZ(SceneObject& trans, float y, float z) { SetWorldPosition(trans, {.y = y, .z = z}); }
inline void SetWorldPositionXZ(SceneObject& trans, float x, float z) { SetWorldPosition(trans, {.x = x, .z = z}); }

inline void SetAnchoredPositionX(SceneObject& rect, float x) { rect.box.pos.x = x; }
inline void SetAnchoredPositionY(SceneObject& rect, float y) { rect.box.pos.y = y; }
inline void SetAnchoredPositionXY(SceneObject& rect, float x, float y) { rect.box.pos = {x, y}; }
inline void SetSizeDeltaWidth(SceneObject& rect, float width) { rect.box.size.x = width; }
inline void SetSizeDeltaHeight(SceneObject& rect, float height) { rect.box.size.y = height; }

// These functions multiply by one factor per axis, or by a common factor.
void MultiplyLocalScale(SceneObject& trans, Vec3 by);
void MultiplyLocalPosition(SceneObject& trans, Vec3 by);
void MultiplyWorldPosition(SceneObject& trans, Vec3 by);
inline void MultiplyLocalScale(SceneObject& trans, float by) { MultiplyLocalScale(trans, Vec3{by, by, by}); }
inline void MultiplyLocalPosition(SceneObject& trans, float by) { MultiplyLocalPosition(trans, Vec3{by, by, by}); }
inline void MultiplyWorldPosition(SceneObject& trans, float by) { MultiplyWorldPosition(trans, Vec3{by, by, by}); }

// For objects that are one unit wide and high: sets their scale to the new size. If `trans` is null, nothing happens.
void SetSize(SceneObject* trans, Vec2 newSize);
void SetWidth(SceneObject* trans, float newSize);
void SetHeight(SceneObject* trans, float newSize);

}
