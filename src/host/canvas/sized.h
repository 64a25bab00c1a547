#pragma once
#include "host/canvas/canvas.h"

namespace velmorine::host {

// Base class for components with a preferred size. `fitWidth` and `fitHeight` give the object that size.
class SizedComponent : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    // In reference units. A negative width or height means that there is no preference.
    virtual Vec2 GetPreferredSize() { return {-1, -1}; }
    void ApplyPreferredSize();  // resizes the object immediately, not only when it is next drawn
    void Draw(DrawContext& context) override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("fitWidth", &SizedComponent::fitWidth),
            visit("fitHeight", &SizedComponent::fitHeight);
    }
};

// Sets an object's preferred size, which its other components would otherwise determine.
class LayoutElement : public SizedComponent {
public:
    Vec2 preferred{-1, -1};  // a negative width or height leaves the decision to the other components
    bool ignored = false;    // if true, a Row, Column or Grid doesn't move this object
    Vec2 GetPreferredSize() override { return preferred; }
    static void VisitFields(auto& visit) {
        SizedComponent::VisitFields(visit), visit("preferred", &LayoutElement::preferred),
            visit("ignored", &LayoutElement::ignored);
    }
};

Vec2 SizeOf(const SceneObject& object);   // returns the object's actual size, which may also depend on its parent
Vec2 PreferredSize(SceneObject& object);  // returns the object's current size if no component prefers another

}
