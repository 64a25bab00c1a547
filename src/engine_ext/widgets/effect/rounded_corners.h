#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/graphic.h"

namespace velmorine {

// Gives round corners to the picture beside it.
class RoundedCorners : public ManagedComponent {
public:
    float radius = 0.08f;  // as a part of its width
    void Created() override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("radius", &RoundedCorners::radius); }
};

}
