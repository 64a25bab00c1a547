#pragma once
#include "host/canvas/canvas.h"

namespace velmorine::host {

// Base class for components with a preferred size. `fitWidth` and `fitHeight` resize the object to it.
class Sized : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    // Preferred size in reference units; negative if there is no preference.
    virtual Vec2 GetPreferredSize() { return {-1, -1}; }
    void Fit();  // resizes the object now instead of when it is next drawn
    void Draw(DrawContext& context) override;
    static void Fields(auto& field) {
        Component::Fields(field), field("fitWidth", &Sized::fitWidth), field("fitHeight", &Sized::fitHeight);
    }
};

// Overrides the preferred size of the object's other components.
class LayoutElement : public Sized {
public:
    Vec2 preferred{-1, -1};  // if negative, the other components decide
    bool ignored = false;    // a Row, Column or Grid leaves this object where it is
    Vec2 GetPreferredSize() override { return preferred; }
    static void Fields(auto& field) {
        Sized::Fields(field), field("preferred", &LayoutElement::preferred), field("ignored", &LayoutElement::ignored);
    }
};

Vec2 SizeOf(const SceneObject& object);   // including the part defined by its anchors
Vec2 PreferredSize(SceneObject& object);  // the current size if no component has a preference

}
