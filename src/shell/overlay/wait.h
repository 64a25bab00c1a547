#pragma once
#include "engine_ext/managed_component.h"
#include "host/task/waits.h"

namespace velmorine {

// Timers that can block touches until they end. They ignore the game's time scale.
class Wait : public ManagedComponent {
public:
    static constexpr int SCREEN_LOCK = 7774;
    struct Data {
        double TimeStart = 0;
        float TimeLength = 0;  // duration in seconds
        bool IsUsingLock = false, IsUsingProgress = false;
        std::function<void(const Data& wait)> Callback;
        float Progress = 0;  // from 0 to 1
    };
    using Handle = std::shared_ptr<Data>;
    using OnProgressCallback = std::function<void(const Data& wait)>;

    static Handle Active(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, false, std::move(callback));
    }
    // Like Active(), but also calls `callback` every frame to report the progress.
    static Handle ActiveWithProgress(float timeLength, bool isUsingLock, OnProgressCallback callback) {
        return FireActive(timeLength, isUsingLock, true, std::move(callback));
    }
    static Handle FireActive(float timeLength, bool isUsingLock, bool isUsingProgress, OnProgressCallback callback);
    // Blocks touches for `timeLength` seconds, and makes the awaiting coroutine wait as long.
    static host::Routine BlockTouches(float timeLength);

    // Ends the wait without calling its callback; returns false if the wait was already over.
    static bool Stop(const Handle& handle);
    static bool Complete(const Handle& handle);  // ends the wait immediately and calls its callback
    static void StopAll();
    static void CompleteAll();
    static bool IsActive() { return instance_ && !instance_->waits_.empty(); }
    static void Purge() { instance_ = {}; }

    void OnCreated() override { instance_ = this; }
    void Update() override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("lockObject", &Wait::lockObject);
    }

private:
    bool Remove(const Handle& handle);
    void SetLockCount(int count);

    static inline Ref<Wait> instance_;
    Ref<host::SceneObject> lockObject;  // an invisible object that covers the screen to block touches
    std::vector<Handle> waits_;
    int lockCount_ = 0;
};

}
