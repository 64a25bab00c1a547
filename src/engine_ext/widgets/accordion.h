#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/widgets/choice.h"
#include "host/canvas/toggle.h"
#include "host/canvas/tween.h"

namespace velmorine {

// A list whose sections open and close. It stands on the Column that holds them, with a ToggleGroup where only one may
// be open.
class Accordion : public ManagedComponent {
public:
    enum class Transition { Instant, Tween };
    static constexpr std::string_view kTransitions[] = {"Instant", "Tween"};

    Choice<Transition, kTransitions> transition;
    float transitionDuration = 0.3f;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("transition", &Accordion::transition);
        f("transitionDuration", &Accordion::transitionDuration);
    }
};

// One section: a toggle, which shows only its head while it is off. It stands on a Column of the head and
// `childrenObject`, together with a LayoutElement.
class AccordionElement : public host::Toggle {
public:
    float minHeight = 18;  // of the head
    Ref<host::SceneObject> childrenObject;

    void SetAccordion();  // finds the list that it stands in. It does so by itself when it first shows
    void OnValueChanged(bool state);
    float GetExpandedHeight();
    void StartTween(float from, float to);
    void SetHeight(float height);  // below 0: what its content needs

    AccordionElement() { pressedScale = 1; }
    void Created() override;
    static void Fields(auto& f) {
        Toggle::Fields(f), f("minHeight", &AccordionElement::minHeight);
        f("childrenObject", &AccordionElement::childrenObject);
    }

private:
    Ref<Accordion> accordion_;
    host::Tween tween_;
};

}
