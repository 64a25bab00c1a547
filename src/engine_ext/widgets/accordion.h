#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/widgets/choice.h"
#include "host/canvas/toggle.h"
#include "host/canvas/tween.h"

namespace velmorine {

// A list with collapsible sections. It belongs on the Column that contains them. Add a ToggleGroup if only one section
// may be open.
class Accordion : public ManagedComponent {
public:
    enum class Transition { Instant, Tween };
    static constexpr std::string_view kTransitions[] = {"Instant", "Tween"};

    Choice<Transition, kTransitions> transition;
    float transitionDuration = 0.3f;
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("transition", &Accordion::transition);
        field("transitionDuration", &Accordion::transitionDuration);
    }
};

// A section of an Accordion: a toggle that only shows its header while it is off. It belongs on a Column with the
// header and `childrenObject`, and needs a LayoutElement.
class AccordionElement : public host::Toggle {
public:
    float minHeight = 18;  // of the header
    Ref<host::SceneObject> childrenObject;

    void SetAccordion();  // finds the Accordion above it; called automatically
    void OnValueChanged(bool state);
    float GetExpandedHeight();
    void StartTween(float from, float to);
    void SetHeight(float height);  // a negative height fits the content

    AccordionElement() { pressedScale = 1; }
    void Created() override;
    static void Fields(auto& field) {
        Toggle::Fields(field), field("minHeight", &AccordionElement::minHeight);
        field("childrenObject", &AccordionElement::childrenObject);
    }

private:
    Ref<Accordion> accordion_;
    host::Tween tween_;
};

}
