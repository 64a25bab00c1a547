#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/toggle.h"

namespace velmorine {

// Activates objects while a toggle is on, and deactivates them while it is off.
class ToggleFlower : public ManagedComponent {
public:
    Ref<host::Toggle> toggle;
    std::vector<Ref<host::SceneObject>> flowers;

    void Update() override {
        for (host::SceneObject* flower : flowers)
            if (toggle && flower) flower->SetActive(toggle->isOn());
    }
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("toggle", &ToggleFlower::toggle),
            visit("flowers", &ToggleFlower::flowers);
    }
};

}
