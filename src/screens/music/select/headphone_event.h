#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// A speech bubble about an event that changes the price of playing a song.
class HeadphoneEvent : public ManagedComponent {
public:
    Ref<host::SceneObject> EasyIcon;
    void halfEvent(bool isDiscount) { EasyIcon->SetActive(!isDiscount); }
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("EasyIcon", &HeadphoneEvent::EasyIcon);
    }
};

}
