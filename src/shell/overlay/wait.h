#pragma once
#include "engine_ext/managed_component.h"
#include "host/task/waits.h"
#include "shell/overlay/late_hide.h"

#include <list>

namespace velmorine {

// Waits in real time, during which the screen may be closed to touches. The back key does nothing meanwhile.
// Without an instance nothing is waited for, and nobody is called.
class Wait : public ManagedComponent {
public:
    static constexpr int SCREEN_LOCK = 7774;
    struct Data {
        double TimeStart = 0;
        float TimeLength = 0;
        bool IsUsingLock = false, IsUsingProgress = false;
        std::function<void(const Data&)> Callback;
        float Progress = 0;
    };
    using Handle = std::shared_ptr<Data>;
    using OnProgressCallback = std::function<void(const Data& wait)>;

    static Handle Active(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, false, std::move(callback));
    }
    static Handle ActiveWithProgress(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, true, std::move(callback));  // called each frame, too
    }
    static Handle FireActive(float timeLength, bool isUsingLock, bool isUsingProgress, OnProgressCallback callback);
    static host::Routine Locked(float seconds);  // `co_await Wait::Locked(0.5)`

    static bool Stop(const Handle& handle);      // without a call; false if it is over
    static bool Complete(const Handle& handle);  // now
    static void StopAll();
    static void CompleteAll();
    static bool IsActive() { return instance_ && !instance_->waits_.empty(); }
    static void Purge() { instance_ = {}; }

    void Created() override;
    void Update() override;
    void LateUpdate() override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("lockObject", &Wait::lockObject); }

private:
    bool Remove(const Handle& handle);
    void Unlock(bool always);

    static inline Ref<Wait> instance_;
    Ref<host::SceneObject> lockObject;
    std::list<Handle> waits_;
    int lockCount_ = 0;
    LateHide hide_;
};

}
