#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Tints all additive graphics below its object, so that all card grades can share the same artwork.
class StageLight : public host::Component {
public:
    host::Color color;
    void Created() override { Tint(object()); }
    static void Fields(auto& f) { Component::Fields(f), f("color", &StageLight::color); }

private:
    void Tint(host::SceneObject& part) const {
        if (auto* shown = part.Get<host::Graphic>(); shown && shown->additive) shown->color = shown->color * color;
        for (auto& child : part.children()) Tint(*child);
    }
};

}
