#pragma once
#include "host/object/scene.h"

namespace velmorine {

// The parent of all screens, which are normally drawn behind the bars, popups and overlays.
class SceneRoot : public host::Component {
public:
    static host::SceneObject& Parent() { return instance_ ? instance_->object() : host::Scene::Get().root; }
    void OnCreated() override { instance_ = this; }
    static void VisitFields(auto& visit) { Component::VisitFields(visit); }

private:
    static inline Ref<SceneRoot> instance_;
};

}
