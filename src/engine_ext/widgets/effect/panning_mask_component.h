#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

// Shows `subTexture` in a colour through the picture of a graphic, which a clip moves by `offset`.
class PanningMaskComponent : public ManagedComponent {
public:
    Ref<host::Graphic> graphic;  // unless it is set: the one beside it
    std::shared_ptr<host::Texture> subTexture;
    host::Color color;
    host::Vec2 offset;

    void SetMaterial(const std::shared_ptr<host::Material>& material);  // a copy of it is used
    void SetColor(host::Color value) { color = value; }

    void Created() override;
    void LateUpdate() override;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("graphic", &PanningMaskComponent::graphic, true);
        f("color", &PanningMaskComponent::color), f("offset", &PanningMaskComponent::offset);
    }
};

}
