#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// The speech bubble for an event that changes the price of playing a song. If the event is a discount, `EasyIcon` is
// hidden.
class HeadphoneEvent : public ManagedComponent {
public:
    Ref<host::SceneObject> EasyIcon;
    void halfEvent(bool isDiscount) { EasyIcon->SetActive(!isDiscount); }
    static void Fields(auto& field) { ManagedComponent::Fields(field), field("EasyIcon", &HeadphoneEvent::EasyIcon); }
};

}
