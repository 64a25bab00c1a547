#pragma once
#include "engine_ext/managed_component.h"
#include "host/task/waits.h"

namespace velmorine {

// Timers that run in real time and can block touches until they expire. While a timer is running, the back key is
// blocked, except in web pages. Without an instance, no timers start and callbacks are never invoked.
class Wait : public ManagedComponent {
public:
    static constexpr int SCREEN_LOCK = 7774;
    struct Data {
        double TimeStart = 0;
        float TimeLength = 0;  // seconds
        bool IsUsingLock = false, IsUsingProgress = false;
        std::function<void(const Data& wait)> Callback;
        float Progress = 0;  // 0 to 1
    };
    using Handle = std::shared_ptr<Data>;
    using OnProgressCallback = std::function<void(const Data& wait)>;

    static Handle Active(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, false, std::move(callback));
    }
    static Handle ActiveWithProgress(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, true, std::move(callback));  // invokes the callback every frame
    }
    static Handle FireActive(float timeLength, bool isUsingLock, bool isUsingProgress, OnProgressCallback callback);
    static host::Routine Locked(float timeLength);  // for routines; blocks touches while waiting

    static bool Stop(const Handle& handle);      // cancels the wait without its callback; false if already over
    static bool Complete(const Handle& handle);  // ends the wait immediately and invokes its callback
    static void StopAll();
    static void CompleteAll();
    static bool IsActive() { return instance_ && !instance_->waits_.empty(); }
    static void Purge() { instance_ = {}; }

    void Created() override { instance_ = this; }
    void Update() override;
    static void Fields(auto& field) { ManagedComponent::Fields(field), field("lockObject", &Wait::lockObject); }

private:
    bool Remove(const Handle& handle);
    void SetLockCount(int count);

    static inline Ref<Wait> instance_;
    Ref<host::SceneObject> lockObject;  // covers the screen to block touches
    std::vector<Handle> waits_;
    int lockCount_ = 0;
};

}
