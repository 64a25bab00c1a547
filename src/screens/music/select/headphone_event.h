#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// The speech bubble for an event that changes the price of a session. Discounts don't apply to Easy, so its icon is
// hidden then.
class HeadphoneEvent : public ManagedComponent {
public:
    Ref<host::SceneObject> EasyIcon;
    void halfEvent(bool isDiscount) { EasyIcon->SetActive(!isDiscount); }
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("EasyIcon", &HeadphoneEvent::EasyIcon); }
};

}
