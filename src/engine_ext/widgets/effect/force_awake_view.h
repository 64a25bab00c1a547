#pragma once
#include "engine_ext/hierarchy.h"
#include "engine_ext/managed_component.h"

namespace velmorine {

// Calls ForceAwake() for all objects below this one that have a ManagedComponent, such as a view.
class ForceAwakeView : public host::Component {
public:
    void OnCreated() override {
        std::vector<Ref<host::SceneObject>> objects;
        CollectManagedObjects(object(), objects);
        for (host::SceneObject* object : objects)
            if (object) EngineExtension::ForceAwake(*object);
        OnAwake();
    }
    virtual void OnAwake() {}

private:
    static void CollectManagedObjects(host::SceneObject& parent, std::vector<Ref<host::SceneObject>>& objects) {
        if (parent.Get<ManagedComponent>()) objects.push_back(parent);
        for (auto& child : parent.children()) CollectManagedObjects(*child, objects);
    }
};

}
