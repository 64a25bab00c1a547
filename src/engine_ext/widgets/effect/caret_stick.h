#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/input_field.h"

namespace velmorine {

// The hint of an input field goes away as soon as the field is touched, not only with the first letter. The caret can
// stand beside its usual place.
class CaretStick : public ManagedComponent {
public:
    Ref<host::InputField> input;
    host::Vec2 padding;  // moves the caret, from the first touch on

    void Started() override {
        if (!input) return;
        input->selected.Add([this] { OnSelect(); }, this);
        input->deselected.Add([this] { ShowHint(input->text().empty()); }, this);
    }
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("input", &CaretStick::input), f("padding", &CaretStick::padding);
    }

private:
    void OnSelect() {
        ShowHint(false);
        if (!std::exchange(alreadyFixed_, true)) input->caretOffset = input->caretOffset + padding;
    }
    void ShowHint(bool shown) {
        if (input->placeholder) input->placeholder->SetActive(shown);
    }
    bool alreadyFixed_ = false;
};

}
