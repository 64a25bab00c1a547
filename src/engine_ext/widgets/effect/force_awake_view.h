#pragma once
#include "engine_ext/hierarchy.h"
#include "engine_ext/managed_component.h"

namespace velmorine {

// Immediately initialises all views and widgets below it, even if they are inactive.
class ForceAwakeView : public host::Component {
public:
    void Created() override {
        std::vector<Ref<host::SceneObject>> found;
        Collect(object(), found);
        for (host::SceneObject* each : found)
            if (each) EngineExtension::ForceAwake(*each);
        OnAwake();
    }
    virtual void OnAwake() {}

private:
    static void Collect(host::SceneObject& from, std::vector<Ref<host::SceneObject>>& found) {
        if (from.Get<ManagedComponent>()) found.push_back(from);
        for (auto& child : from.children()) Collect(*child, found);
    }
};

}
