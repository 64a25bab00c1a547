#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/input_field.h"

namespace velmorine {

// Hides an input field's placeholder when the field is selected, rather than when the player starts typing. Can also
// offset the caret.
class CaretStick : public ManagedComponent {
public:
    Ref<host::InputField> input;
    host::Vec2 padding;  // offset of the caret, once the field has been selected

    void Started() override {
        if (!input) return;
        input->selected.Add([this] { OnSelect(); }, this);
        input->deselected.Add([this] { ShowHint(input->text().empty()); }, this);
    }
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("input", &CaretStick::input), field("padding", &CaretStick::padding);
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
