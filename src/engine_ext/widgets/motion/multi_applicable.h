#pragma once
#include "engine_ext/managed_component.h"

namespace velmorine {

// Holds several settings, of which one counts. `Apply` is false, and changes nothing, for one that is not there.
class MultiApplicable : public ManagedComponent {
public:
    virtual bool Apply(int index) = 0;
};

// Its object, with all in it, is laid out for another reference size, and fills what it stands in.
class MultiResolutionCanvasScaler : public MultiApplicable {
public:
    std::vector<host::Vec2> resolutions;
    bool Apply(int index) override;
    static void Fields(auto& f) {
        ManagedComponent::Fields(f), f("resolutions", &MultiResolutionCanvasScaler::resolutions);
    }
};

// Its object stands as one of several examples does, which need not be active.
class MultiTransform : public MultiApplicable {
public:
    std::vector<Ref<host::SceneObject>> transforms;
    bool Apply(int index) override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("transforms", &MultiTransform::transforms); }
};

}
