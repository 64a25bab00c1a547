#pragma once
#include "host/canvas/graphic.h"

namespace velmorine {

// Tints the additively blended graphics of an object and its descendants, so that the same images can be used for all
// card grades.
class StageLight : public host::Component {
public:
    host::Color color;
    void OnCreated() override { TintGraphics(object()); }
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("color", &StageLight::color); }

private:
    void TintGraphics(host::SceneObject& target) const {
        if (auto* graphic = target.Get<host::Graphic>(); graphic && graphic->additive)
            graphic->color = graphic->color * color;
        for (auto& child : target.children()) TintGraphics(*child);
    }
};

}
