#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/input_field.h"

namespace velmorine {

// The hint of an input field goes away as soon as the field is touched, not only with the first letter.
class CaretStick : public ManagedComponent {
public:
    Ref<host::InputField> input;

    void Started() override {
        if (!input || !input->placeholder) return;
        input->selected.Add([this] { input->placeholder->SetActive(false); }, this);
        input->deselected.Add([this] { input->placeholder->SetActive(input->text().empty()); }, this);
    }
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("input", &CaretStick::input); }
};

}
