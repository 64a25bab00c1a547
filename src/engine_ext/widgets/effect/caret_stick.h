#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/input_field.h"

namespace velmorine {

// Hides an input field's placeholder as soon as the player selects the field, instead of when they start typing.
class CaretStick : public ManagedComponent {
public:
    Ref<host::InputField> input;
    host::Vec2 padding;  // added to the field's caretOffset when it is first selected

    void OnStarted() override {
        if (!input) return;
        input->onSelected.Add([this] { OnSelect(); }, this);
        input->onDeselected.Add([this] { ShowPlaceholder(input->text().empty()); }, this);
    }
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("input", &CaretStick::input),
            visit("padding", &CaretStick::padding);
    }

private:
    void OnSelect() {
        ShowPlaceholder(false);
        if (!std::exchange(alreadyFixed_, true)) input->caretOffset = input->caretOffset + padding;
    }
    void ShowPlaceholder(bool isVisible) {
        if (input->placeholder) input->placeholder->SetActive(isVisible);
    }
    bool alreadyFixed_ = false;
};

}
