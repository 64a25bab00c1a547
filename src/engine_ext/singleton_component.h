#pragma once
#include "host/object/scene.h"

namespace velmorine {

// A component with a single instance. If another one is created, its object is destroyed. Place the object directly
// below the root, so that it survives scene changes.
template <class T> class SingletonComponent : public host::Component {
public:
    static T* Instance() {  // returns null if no active object has this component
        if (!instance_ && host::Scene::Exists()) instance_ = host::Scene::Get().root.GetInChildren<T>();
        return instance_;
    }
    void Created() override {
        if (Instance() != this) object().Destroy();
    }

private:
    static inline Ref<T> instance_;
};

}
