#pragma once
#include "host/canvas/graphic.h"

// Helper functions for objects on the canvas. If an object or graphic is null, they do nothing or return 0.
namespace velmorine::UIExtension {

using host::Graphic, host::SceneObject, host::Vec2;

inline void Activate(host::Component* component, bool active) {
    if (component) component->object().SetActive(active);
}

inline Vec2 GetSize(const SceneObject* object) { return object ? host::SizeOf(*object) : Vec2{}; }
inline float GetWidth(const SceneObject* object) { return GetSize(object).x; }
inline float GetHeight(const SceneObject* object) { return GetSize(object).y; }

// Gives the object this size, regardless of its anchors.
inline void SetSize(SceneObject* object, Vec2 size) {
    if (object) object->box.size = object->box.size + size - GetSize(object);
}
inline void SetWidth(SceneObject* object, float width) { SetSize(object, {width, GetHeight(object)}); }
inline void SetHeight(SceneObject* object, float height) { SetSize(object, {GetWidth(object), height}); }
void MakePixelPerfect(Graphic* graphic);  // rounds the size to whole pixels, ignoring any scale

inline void SetDefaultScale(SceneObject* object) {
    if (object) object->box.scale = {1, 1}, object->box.scaleZ = 1;
}
inline void SetAnchors(SceneObject* object, Vec2 anchor) {
    if (object) object->box.anchor = {anchor, anchor};
}
inline void SetPivotAndAnchors(SceneObject* object, Vec2 pivot) {
    if (object) object->box.pivot = pivot, object->box.anchor = {pivot, pivot};
}

Vec2 GetPositionOfPivot(const SceneObject& object);
void SetPositionOfPivot(SceneObject* object, Vec2 position);
// Moves the object so that `point` is at `position`, ignoring its scale and angle. `point` is from 0,0 (lower left) to
// 1,1 (upper right).
void SetPositionOf(Vec2 point, SceneObject* object, Vec2 position);
inline void SetLeftBottomPosition(SceneObject* object, Vec2 position) { SetPositionOf({0, 0}, object, position); }
inline void SetLeftTopPosition(SceneObject* object, Vec2 position) { SetPositionOf({0, 1}, object, position); }
inline void SetRightBottomPosition(SceneObject* object, Vec2 position) { SetPositionOf({1, 0}, object, position); }
inline void SetRightTopPosition(SceneObject* object, Vec2 position) { SetPositionOf({1, 1}, object, position); }
inline void SetLeftPosition(SceneObject* object, Vec2 position) { SetPositionOf({0, 0.5f}, object, position); }
inline void SetRightPosition(SceneObject* object, Vec2 position) { SetPositionOf({1, 0.5f}, object, position); }
inline void SetTopPosition(SceneObject* object, Vec2 position) { SetPositionOf({0.5f, 1}, object, position); }
inline void SetBottomPosition(SceneObject* object, Vec2 position) { SetPositionOf({0.5f, 0}, object, position); }
// In the same way, these functions move the object so that the named edge is at `x` or `y`.
void SetLeftPosition(SceneObject* object, float x);
void SetRightPosition(SceneObject* object, float x);
void SetTopPosition(SceneObject* object, float y);
void SetBottomPosition(SceneObject* object, float y);

inline void SetRGBA(Graphic* graphic, float r, float g, float b, float a) {
    if (graphic) graphic->color = {r, g, b, a};
}
inline void SetRGB(Graphic* graphic, float r, float g, float b) { SetRGBA(graphic, r, g, b, 1); }
inline void SetRGA(Graphic* graphic, float r, float g, float a) {
    if (graphic) graphic->color = {r, g, graphic->color.b, a};
}
inline void SetRed(Graphic* graphic, float r) {
    if (graphic) graphic->color.r = r;
}
inline void SetGreen(Graphic* graphic, float g) {
    if (graphic) graphic->color.g = g;
}
inline void SetBlue(Graphic* graphic, float b) {
    if (graphic) graphic->color.b = b;
}
inline void SetAlpha(Graphic* graphic, float a) {
    if (graphic) graphic->color.a = a;
}
inline void SetRedGreen(Graphic* graphic, float r, float g) { SetRed(graphic, r), SetGreen(graphic, g); }
inline void SetRedBlue(Graphic* graphic, float r, float b) { SetRed(graphic, r), SetBlue(graphic, b); }
inline void SetRedAlpha(Graphic* graphic, float r, float a) { SetRed(graphic, r), SetAlpha(graphic, a); }

struct CenterPositionAB {
    float posA = 0, posB = 0;  // x positions of the left and the right object
};
// Returns the positions that place two objects side by side, `padding` apart, with their common centre at 0. Their
// pivots must be centred, and their scale must be 1.
CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float padding);
// Uses the given pivots instead of the objects' own.
CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float leftPivot,
                                          float rightPivot, float padding);

template <class T>
T& CreateUIObject(std::string name, SceneObject& parent, Vec2 pos = {}, Vec2 size = {}, Vec2 scale = {1, 1},
                  float angle = 0) {
    auto object = std::make_unique<SceneObject>();
    object->name = std::move(name);
    object->box.pos = pos, object->box.size = size, object->box.scale = scale, object->box.angle = angle;
    T& component = object->Add<T>();
    parent.AddChild(std::move(object));
    return component;
}

}
