#pragma once
#include "host/canvas/canvas.h"

namespace velmorine::host {

// Knows how large its object would like to be, and gives it that size where it should fit.
class Sized : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    // Reference units; below 0 where it does not mind.
    virtual Vec2 Preferred() { return {-1, -1}; }
    void Fit();  // at once; else it happens when it is drawn
    void Draw(Place& place) override;
    static void Fields(auto& f) {
        Component::Fields(f), f("fitWidth", &Sized::fitWidth), f("fitHeight", &Sized::fitHeight);
    }
};

// Overrules what the other components of its object would prefer.
class LayoutElement : public Sized {
public:
    Vec2 preferred{-1, -1};  // below 0: none, the others decide
    bool ignored = false;    // a Row, Column or Grid leaves this object where it is
    Vec2 Preferred() override { return preferred; }
    static void Fields(auto& f) {
        Sized::Fields(f), f("preferred", &LayoutElement::preferred), f("ignored", &LayoutElement::ignored);
    }
};

Vec2 SizeOf(const SceneObject& object);   // of its rectangle
Vec2 PreferredSize(SceneObject& object);  // the size it has, where none of its components minds

}
