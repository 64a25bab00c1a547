#pragma once
#include "host/object/scene.h"

namespace velmorine {

// Contains all screens, below the bars, popups and overlays.
class SceneRoot : public host::Component {
public:
    static host::SceneObject& Parent() { return instance_ ? instance_->object() : host::Scene::Get().root; }
    void Created() override { instance_ = this; }
    static void Fields(auto& field) { Component::Fields(field); }

private:
    static inline Ref<SceneRoot> instance_;
};

}
