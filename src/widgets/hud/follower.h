#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Copies `pos` and `z` from the target's box every frame.
class UIFollower : public host::Component {
public:
    Ref<host::SceneObject> target;
    UIFollower() { order = 10; }
    void LateUpdate() override {
        if (target) object().box.pos = target->box.pos, object().box.z = target->box.z;
    }
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("target", &UIFollower::target, true); }
};

}
