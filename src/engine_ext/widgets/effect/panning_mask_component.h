#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

// Shows `subTexture` in one colour, masked by the image of a graphic. A clip can move the mask with `offset`.
class PanningMaskComponent : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;  // default: the graphic of the same object
    std::shared_ptr<host::Texture> subTexture;
    host::Color color;
    host::Vec2 offset;

    void SetMaterial(const std::shared_ptr<host::Material>& material);  // uses a copy
    void SetColor(host::Color value) { color = value; }

    void Created() override;
    void LateUpdate() override;
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("graphic", &PanningMaskComponent::graphic, true);
        field("color", &PanningMaskComponent::color), field("offset", &PanningMaskComponent::offset);
    }
};

}
