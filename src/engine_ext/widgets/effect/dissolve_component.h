#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/image.h"

namespace velmorine {

// Fades from one texture to another while an animation clip changes `power` from 0 to 1. Requires a RawImage on the
// same object.
class DissolveComponent : public ManagedComponent {
public:
    float power = 0;
    void SetTextures(std::shared_ptr<host::Texture> previousTexture, std::shared_ptr<host::Texture> nextTexture);

    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("power", &DissolveComponent::power);
    }
};

}
