#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

// Shows `subTexture` in a single colour, masked by a graphic's image. Animation clips can move the mask with `offset`.
class PanningMaskComponent : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;  // the graphic that serves as the mask; defaults to the one on the same object
    std::shared_ptr<host::Texture> subTexture;
    host::Color color;
    host::Vec2 offset;

    // Copies the material, so that changes don't affect other objects.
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
