#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

class RoundedCorners : public ManagedComponent {
public:
    float radius = 0.08f;  // radius of the corners, as a fraction of the image's width and height
    void OnCreated() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("radius", &RoundedCorners::radius);
    }
};

}
