#pragma once
#include "host/object/scene_object.h"

// Sets one side of an object's place or size, and keeps the other.
namespace velmorine::EngineExtension {

inline void SetLocalPositionX(host::SceneObject& trans, float x) { trans.box.pos.x = x; }
inline void SetLocalPositionY(host::SceneObject& trans, float y) { trans.box.pos.y = y; }
inline void SetLocalPositionXY(host::SceneObject& trans, float x, float y) { trans.box.pos = {x, y}; }
inline void SetAnchoredPositionX(host::SceneObject& rect, float x) { rect.box.pos.x = x; }
inline void SetAnchoredPositionY(host::SceneObject& rect, float y) { rect.box.pos.y = y; }
inline void SetAnchoredPositionXY(host::SceneObject& rect, float x, float y) { rect.box.pos = {x, y}; }
inline void SetSizeDeltaWidth(host::SceneObject& rect, float width) { rect.box.size.x = width; }
inline void SetSizeDeltaHeight(host::SceneObject& rect, float height) { rect.box.size.y = height; }

}
