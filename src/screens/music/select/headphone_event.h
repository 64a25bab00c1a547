#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// The bubble that tells of cheaper plays. Where they are cheaper than usual, the easy ones stay as they are, and its
// icon for them goes.
class HeadphoneEvent : public ManagedComponent {
public:
    Ref<host::SceneObject> EasyIcon;
    void halfEvent(bool isDiscount) { EasyIcon->SetActive(!isDiscount); }
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("EasyIcon", &HeadphoneEvent::EasyIcon); }
};

}
