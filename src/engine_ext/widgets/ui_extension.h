#pragma once
#include "host/canvas/graphic.h"

// Helpers for objects on the canvas. If an object or graphic is null, they do nothing or return 0.
//
// Positions are relative to the pivot of the parent.
namespace velmorine::UIExtension {

using host::Graphic, host::SceneObject, host::Vec2;

inline void Activate(host::Component* part, bool active) {
    if (part) part->object().SetActive(active);
}

inline Vec2 GetSize(const SceneObject* trans) { return trans ? host::SizeOf(*trans) : Vec2{}; }
inline float GetWidth(const SceneObject* trans) { return GetSize(trans).x; }
inline float GetHeight(const SceneObject* trans) { return GetSize(trans).y; }

// Sets the actual size, whatever the anchors are. The pivot doesn't move.
inline void SetSize(SceneObject* trans, Vec2 size) {
    if (trans) trans->box.size = trans->box.size + size - GetSize(trans);
}
inline void SetWidth(SceneObject* trans, float width) { SetSize(trans, {width, GetHeight(trans)}); }
inline void SetHeight(SceneObject* trans, float height) { SetSize(trans, {GetWidth(trans), height}); }
void MakePixelPerfect(Graphic* graphic);  // rounds its size to whole pixels of the window

inline void SetDefaultScale(SceneObject* trans) {
    if (trans) trans->box.scale = {1, 1}, trans->box.scaleZ = 1;
}
inline void SetAnchors(SceneObject* trans, Vec2 at) {
    if (trans) trans->box.anchor = {at, at};
}
inline void SetPivotAndAnchors(SceneObject* trans, Vec2 at) {
    if (trans) trans->box.pivot = at, trans->box.anchor = {at, at};
}

Vec2 GetPositionOfPivot(const SceneObject& trans);
void SetPositionOfPivot(SceneObject* trans, Vec2 at);
// Moves a point of the object's rectangle to `at`. The lower left corner is {0, 0}, the upper right one {1, 1}.
void SetPositionOf(Vec2 point, SceneObject* trans, Vec2 at);
inline void SetLeftBottomPosition(SceneObject* trans, Vec2 at) { SetPositionOf({0, 0}, trans, at); }
inline void SetLeftTopPosition(SceneObject* trans, Vec2 at) { SetPositionOf({0, 1}, trans, at); }
inline void SetRightBottomPosition(SceneObject* trans, Vec2 at) { SetPositionOf({1, 0}, trans, at); }
inline void SetRightTopPosition(SceneObject* trans, Vec2 at) { SetPositionOf({1, 1}, trans, at); }
inline void SetLeftPosition(SceneObject* trans, Vec2 at) { SetPositionOf({0, 0.5f}, trans, at); }
inline void SetRightPosition(SceneObject* trans, Vec2 at) { SetPositionOf({1, 0.5f}, trans, at); }
inline void SetTopPosition(SceneObject* trans, Vec2 at) { SetPositionOf({0.5f, 1}, trans, at); }
inline void SetBottomPosition(SceneObject* trans, Vec2 at) { SetPositionOf({0.5f, 0}, trans, at); }
// These functions move one edge to a position. On the other axis, the object doesn't move.
void SetLeftPosition(SceneObject* trans, float x);
void SetRightPosition(SceneObject* trans, float x);
void SetTopPosition(SceneObject* trans, float y);
void SetBottomPosition(SceneObject* trans, float y);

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
    float posA = 0, posB = 0;  // x coordinates of the left and right object
};
// Calculates positions for two objects side by side, `padding` apart, so that the centre of both together is at 0.
CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float padding);
// The same, with the given pivots instead of the objects' own.
CenterPositionAB CalculateCenterLeftRight(const SceneObject& left, const SceneObject& right, float leftPivot,
                                          float rightPivot, float padding);

template <class T>
T& CreateUIObject(std::string name, SceneObject& parent, Vec2 pos = {}, Vec2 size = {}, Vec2 scale = {1, 1},
                  float angle = 0) {
    auto object = std::make_unique<SceneObject>();
    object->name = std::move(name);
    object->box.pos = pos, object->box.size = size, object->box.scale = scale, object->box.angle = angle;
    T& added = object->Add<T>();
    parent.Adopt(std::move(object));
    return added;
}

}
