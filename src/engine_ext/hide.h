/*
 * Shifts an object along one axis by a large fixed offset and later takes the same offset off
 * again. No flag is stored: the position itself tells whether an object is hidden, and x and y are
 * independent of each other.
 */
#pragma once
#include "host/object/scene_object.h"

// Hides objects by moving them far off the screen. Unlike inactive objects, they keep running.
namespace velmorine::EngineExtension {

// The offset exceeds the threshold by 100,000, so negative positions are recognised too: y = -50
// becomes 1,099,950, which is still at least 1,000,000.
inline constexpr float kHiddenThreshold = 1'000'000, kHideOffset = 1'100'000;

inline bool IsHidden(const host::SceneObject* object, float host::Vec2::* axis) {
    return !object || object->box.pos.*axis >= kHiddenThreshold;
}
// Acts only on a change of state, so hiding twice adds the offset once.
inline void SetHidden(host::SceneObject* object, float host::Vec2::* axis, bool hidden) {
    if (object && IsHidden(object, axis) != hidden) object->box.pos.*axis += hidden ? kHideOffset : -kHideOffset;
}

inline void HideTransform(host::SceneObject* object) { SetHidden(object, &host::Vec2::y, true); }
inline void ShowTransform(host::SceneObject* object) { SetHidden(object, &host::Vec2::y, false); }
inline bool IsHideTransform(const host::SceneObject* object) { return IsHidden(object, &host::Vec2::y); }
inline void HideTransformVer2(host::SceneObject* object) { SetHidden(object, &host::Vec2::x, true); }
inline void ShowTransformVer2(host::SceneObject* object) { SetHidden(object, &host::Vec2::x, false); }
inline bool IsHideTransformVer2(const host::SceneObject* object) { return IsHidden(object, &host::Vec2::x); }

}
