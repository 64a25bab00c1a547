#pragma once
#include "host/object/scene.h"

namespace velmorine {

// A component of which there is one: the first. Another one takes its object away again as soon as it is created.
// The object stands directly under the root, where a change of scenes leaves it alone.
template <class T> class SingletonComponent : public host::Component {
public:
    static T* Instance() {  // null while no active object has one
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
