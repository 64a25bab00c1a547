#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// Base class for components with several presets. `Apply` applies one of them, or returns false if it doesn't exist.
class MultiApplicable : public ManagedComponent {
public:
    virtual bool Apply(int index) = 0;
};

// Lays out its object for one of several screen sizes, then scales it to fill its parent.
class MultiResolutionCanvasScaler : public MultiApplicable {
public:
    std::vector<host::Vec2> resolutions;
    bool Apply(int index) override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("resolutions", &MultiResolutionCanvasScaler::resolutions);
    }
};

// Copies the `box` of one of several template objects, which can be inactive.
class MultiTransform : public MultiApplicable {
public:
    std::vector<Ref<host::SceneObject>> transforms;
    bool Apply(int index) override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("transforms", &MultiTransform::transforms);
    }
};

}
