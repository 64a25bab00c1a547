#pragma once
#include "host/canvas/canvas.h"

namespace velmorine::host {

// Base class for components with a preferred size. `fitWidth` and `fitHeight` resize the object to that size.
class SizedComponent : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    // In reference units. A negative width or height means that there is no preference.
    virtual Vec2 GetPreferredSize() { return {-1, -1}; }
    void ApplyPreferredSize();  // resizes the object now instead of when it is next drawn
    void Draw(DrawContext& context) override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("fitWidth", &SizedComponent::fitWidth),
            visit("fitHeight", &SizedComponent::fitHeight);
    }
};

// Overrides the preferred size that an object's other components would give it.
class LayoutElement : public SizedComponent {
public:
    Vec2 preferred{-1, -1};  // a negative width or height overrides nothing
    bool ignored = false;    // if true, a Row, Column or Grid doesn't arrange this object
    Vec2 GetPreferredSize() override { return preferred; }
    static void VisitFields(auto& visit) {
        SizedComponent::VisitFields(visit), visit("preferred", &LayoutElement::preferred),
            visit("ignored", &LayoutElement::ignored);
    }
};

Vec2 SizeOf(const SceneObject& object);   // returns the object's actual size, which may depend on its parent's
Vec2 PreferredSize(SceneObject& object);  // returns the size that the components prefer, or else the current size

}
