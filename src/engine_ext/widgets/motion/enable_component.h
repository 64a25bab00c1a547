#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Shows one of the objects below it at a time: always the same, or each in turn.
class EnableComponent : public host::Component {
public:
    bool isOnlyChild = true;  // its children; else all below it

    void EnableStart(float intervalTime, int index);  // in turn, from that one on, until it stops or is inactive
    void EnableStop(int index);                       // that one stays

    void Created() override;
    static void Fields(auto& f) { Component::Fields(f), f("isOnlyChild", &EnableComponent::isOnlyChild); }

private:
    void Collect(const host::SceneObject& from);
    int CheckValue(int index) const { return size_t(index) < objects_.size() ? index : 0; }
    void ActiveObject();

    std::vector<Ref<host::SceneObject>> objects_;
    int currentIndex_ = 0;  // the next one
    Ref<host::Job> turns_;
};

}
