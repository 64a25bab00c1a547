#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// Announces an event that changes how many headphones (an in-game currency) songs cost.
class HeadphoneEvent : public ManagedComponent {
public:
    Ref<host::SceneObject> EasyIcon;
    void halfEvent(bool isDiscount) { EasyIcon->SetActive(!isDiscount); }
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("EasyIcon", &HeadphoneEvent::EasyIcon);
    }
};

}
