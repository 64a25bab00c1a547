#pragma once
#include "host/object/scene.h"

namespace velmorine {

// A component that exists only once. If a second one is created, it is destroyed together with its object.
template <class T> class SingletonComponent : public host::Component {
public:
    static T* Instance() {  // returns null if there is none or its object has never been active
        if (!instance_ && host::Scene::Exists()) instance_ = host::Scene::Get().root.GetInChildren<T>();
        return instance_;
    }
    void OnCreated() override {
        if (Instance() != this) object().Destroy();
    }

private:
    static inline Ref<T> instance_;
};

}
