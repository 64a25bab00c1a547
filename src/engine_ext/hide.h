#pragma once
#include "host/object/scene_object.h"

// Hides objects by moving them far above the screen, or far to its right (`Ver2`). They stay active there, but can't be
// seen or touched.
namespace velmorine::EngineExtension {

inline constexpr float kHiddenFrom = 1'000'000, kHideOffset = 1'100'000;

inline bool IsHidden(const host::SceneObject* trans, float host::Vec2::* axis) {
    return !trans || trans->box.pos.*axis >= kHiddenFrom;
}
inline void SetHidden(host::SceneObject* trans, float host::Vec2::* axis, bool hidden) {
    if (trans && IsHidden(trans, axis) != hidden) trans->box.pos.*axis += hidden ? kHideOffset : -kHideOffset;
}

inline void HideTransform(host::SceneObject* trans) { SetHidden(trans, &host::Vec2::y, true); }
inline void ShowTransform(host::SceneObject* trans) { SetHidden(trans, &host::Vec2::y, false); }
inline bool IsHideTransform(const host::SceneObject* trans) { return IsHidden(trans, &host::Vec2::y); }
inline void HideTransformVer2(host::SceneObject* trans) { SetHidden(trans, &host::Vec2::x, true); }
inline void ShowTransformVer2(host::SceneObject* trans) { SetHidden(trans, &host::Vec2::x, false); }
inline bool IsHideTransformVer2(const host::SceneObject* trans) { return IsHidden(trans, &host::Vec2::x); }

}
