#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// Holds several settings and applies one by index. If the index is invalid, `Apply` changes nothing and returns false.
class MultiApplicable : public ManagedComponent {
public:
    virtual bool Apply(int index) = 0;
};

// Lays out its object for one of several reference sizes, then scales it to fill its parent.
class MultiResolutionCanvasScaler : public MultiApplicable {
public:
    std::vector<host::Vec2> resolutions;
    bool Apply(int index) override;
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("resolutions", &MultiResolutionCanvasScaler::resolutions);
    }
};

// Copies the position and size of one of several template objects, which can be inactive.
class MultiTransform : public MultiApplicable {
public:
    std::vector<Ref<host::SceneObject>> transforms;
    bool Apply(int index) override;
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("transforms", &MultiTransform::transforms);
    }
};

}
