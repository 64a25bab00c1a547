#pragma once
#include "engine_ext/managed_component.h"
#include "host/task/waits.h"

namespace velmorine {

// Waits in real time, during which the screen may be closed to touches. The back key does nothing meanwhile.
// Without an instance nothing is waited for, and nobody is called.
class Wait : public ManagedComponent {
public:
    static constexpr int SCREEN_LOCK = 7774;
    struct Data {
        double TimeStart = 0;
        float TimeLength = 0;  // seconds
        bool IsUsingLock = false, IsUsingProgress = false;
        std::function<void(const Data& wait)> Callback;
        float Progress = 0;  // from 0 to 1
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
    static host::Routine Locked(float timeLength);  // co_await Wait::Locked(0.5f);

    static bool Stop(const Handle& handle);      // without a call. False if it is over
    static bool Complete(const Handle& handle);  // at once
    static void StopAll();
    static void CompleteAll();
    static bool IsActive() { return instance_ && !instance_->waits_.empty(); }
    static void Purge() { instance_ = {}; }

    void Created() override { instance_ = this; }
    void Update() override;
    static void Fields(auto& f) { ManagedComponent::Fields(f), f("lockObject", &Wait::lockObject); }

private:
    bool Remove(const Handle& handle);
    void SetLock(int count);

    static inline Ref<Wait> instance_;
    Ref<host::SceneObject> lockObject;  // over all that can be touched
    std::vector<Handle> waits_;
    int lockCount_ = 0;
};

}
