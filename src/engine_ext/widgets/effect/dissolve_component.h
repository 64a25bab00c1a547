#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/image.h"

namespace velmorine {

// Leads from one texture to another, as a clip moves `power` from 0 to 1. It stands beside the RawImage that shows
// them, and does nothing without it.
class DissolveComponent : public ManagedComponent {
public:
    float power = 0;
    void SetTextures(std::shared_ptr<host::Texture> previous, std::shared_ptr<host::Texture> next);

    void LateUpdate() override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("power", &DissolveComponent::power); }
};

}
