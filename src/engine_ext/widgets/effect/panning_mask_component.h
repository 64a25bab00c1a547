#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

// Shows `subTexture`, tinted with `color` and masked by the image of `graphic`. Animation clips can change `offset` to
// move the mask.
class PanningMaskComponent : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;  // the graphic that serves as the mask; defaults to the one on the same object
    std::shared_ptr<host::Texture> subTexture;
    host::Color color;
    host::Vec2 offset;

    // Uses a copy of the material, so that changes to it don't affect other objects.
    void SetMaterial(const std::shared_ptr<host::Material>& material);
    void SetColor(host::Color value) { color = value; }

    void OnCreated() override;
    void LateUpdate() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("graphic", &PanningMaskComponent::graphic, true);
        visit("color", &PanningMaskComponent::color), visit("offset", &PanningMaskComponent::offset);
    }
};

}
