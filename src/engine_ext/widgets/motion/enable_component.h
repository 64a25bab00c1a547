#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Shows one of its child objects at a time: always the same one, or each in turn.
class EnableComponent : public host::Component {
public:
    bool isOnlyChild = true;  // if false, includes all descendants, not only direct children

    // Shows each object for `intervalTime` seconds, starting with the one at `index`.
    void EnableStart(float intervalTime, int index);
    void EnableStop(int index);  // shows only the object at `index`

    void OnCreated() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("isOnlyChild", &EnableComponent::isOnlyChild);
    }

private:
    void CollectObjects(const host::SceneObject& parent);
    int CheckValue(int index) const { return size_t(index) < objects_.size() ? index : 0; }
    void ActiveObject();

    std::vector<Ref<host::SceneObject>> objects_;
    int currentIndex_ = 0;  // index of the next object to show
    Ref<host::Job> cycleJob_;
};

}
