#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/screen.h"

namespace velmorine {

// Stretches `target` to the window's aspect ratio.
class AutoResizer : public ManagedComponent {
public:
    Ref<host::SceneObject> target;

    void UpdateScreenSize() {
        if (target) target->box.scale = EngineExtension::CalcExpandAspectScale(target->box.size);
    }
    void OnEnabled() override { UpdateScreenSize(); }
    void Update() override { UpdateScreenSize(); }  // repeated each frame, because the window may have been resized
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("target", &AutoResizer::target);
    }
};

}
