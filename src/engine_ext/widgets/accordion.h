#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/widgets/choice.h"
#include "host/canvas/toggle.h"
#include "host/canvas/tween.h"

namespace velmorine {

// A list with collapsible sections. Add it to the Column that contains the sections, along with a ToggleGroup if only
// one may be open at a time.
class Accordion : public ManagedComponent {
public:
    enum class Transition { Instant, Tween };
    static constexpr std::string_view kTransitions[] = {"Instant", "Tween"};

    Choice<Transition, kTransitions> transition;
    float transitionDuration = 0.3f;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("transition", &Accordion::transition);
        visit("transitionDuration", &Accordion::transitionDuration);
    }
};

// A collapsible section of an Accordion: a toggle that only shows its header while it is off. Add it to a Column that
// contains the header and `childrenObject`, along with a LayoutElement.
class AccordionElement : public host::Toggle {
public:
    float minHeight = 18;  // height of the closed section
    Ref<host::SceneObject> childrenObject;

    void SetAccordion();
    void OnValueChanged(bool isOn);
    float GetExpandedHeight();
    void StartTween(float startHeight, float endHeight);
    void SetHeight(float height);  // if `height` is negative, fits the content

    AccordionElement() { pressedScale = 1; }
    void OnCreated() override;
    static void VisitFields(auto& visit) {
        Toggle::VisitFields(visit), visit("minHeight", &AccordionElement::minHeight);
        visit("childrenObject", &AccordionElement::childrenObject);
    }

private:
    Ref<Accordion> accordion_;
    host::Tween tween_;
};

}
