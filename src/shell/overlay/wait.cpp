/*
 * Runs a list of real-time timers, each of which is removed from the list before its callback is
 * called or dropped. FireActive() adds a wait, Update() advances the waits every frame, and
 * stopping or completing one goes through Remove(). Waits that block touches share one lock
 * object, which is active while `lockCount_` is above 0, so listeners are notified only when the
 * first such wait starts or the last one ends.
 */
#include "shell/overlay/wait.h"

#include "shell/answer.h"
#include "shell/overlay/screen_lock.h"

namespace velmorine {

using host::Clock;

Wait::Handle Wait::FireActive(float timeLength, bool isUsingLock, bool isUsingProgress, OnProgressCallback callback) {
    if (!instance_) return {};
    const auto wait =
        std::make_shared<Data>(Data{Clock::realTime, timeLength, isUsingLock, isUsingProgress, std::move(callback)});
    instance_->waits_.push_back(wait);
    if (isUsingLock) instance_->SetLockCount(instance_->lockCount_ + 1);
    return wait;
}

host::Routine Wait::BlockTouches(float timeLength) {
    Answer<bool> isOver;
    Active(timeLength, /*isUsingLock=*/true, [setDone = isOver.MakeCallback()](const Data&) { setDone(true); });
    co_await isOver;
}

void Wait::SetLockCount(int count) {
    lockCount_ = count;
    if (lockObject->isSelfActive() == (count > 0)) return;
    lockObject->SetActive(count > 0);
    ScreenLock::Notify(SCREEN_LOCK, count > 0);
}

void Wait::Update() {
    std::vector<Handle> waitsToUpdate = waits_;
    const size_t initialCount = waitsToUpdate.size();
    for (size_t i = 0; i < waitsToUpdate.size(); ++i) {
        const Handle wait = waitsToUpdate[i];
        if (!std::ranges::count(waits_, wait)) continue;  // another wait's callback has already ended this one
        const double elapsed = Clock::realTime - wait->TimeStart;
        wait->Progress = wait->TimeLength > 0 ? std::clamp<double>(elapsed / wait->TimeLength, 0, 1) : 1;
        // `isLast` has to be determined before Complete() removes the wait, because `waits_` may
        // be empty or end with another wait afterwards.
        const bool isOver = wait->Progress >= 1, isLast = wait == waits_.back();
        if (isOver) Complete(wait);
        else if (wait->IsUsingProgress && wait->Callback) wait->Callback(*wait);
        if (isOver && isLast) return;  // waits started by the callback are first updated in the next frame
        // Waits started during this update can't add further ones to the queue. Otherwise, a callback that always
        // starts another wait could cause an endless loop.
        if (i >= initialCount) continue;
        // Example: if A and B are running and A's callback starts C, C is appended and updated in
        // this frame too. If C's callback then starts D, D has to wait until the next frame.
        for (const Handle& newWait : waits_)
            if (!std::ranges::count(waitsToUpdate, newWait)) waitsToUpdate.push_back(newWait);
    }
}

bool Wait::Remove(const Handle& handle) {
    // Erasing also checks whether the wait is still running. A second Stop() or Complete() erases
    // nothing and returns false, so each wait lowers the lock count at most once.
    if (!handle || std::erase(waits_, handle) == 0) return false;
    if (handle->IsUsingLock) SetLockCount(lockCount_ - 1);
    return true;
}

bool Wait::Stop(const Handle& handle) {
    if (!instance_ || !instance_->Remove(handle)) return false;
    const CancelDroppedCallbacks guard;
    handle->Callback = {};
    return true;
}

bool Wait::Complete(const Handle& handle) {
    if (!instance_ || !instance_->Remove(handle)) return false;
    handle->Progress = 1;
    if (const auto callback = std::exchange(handle->Callback, {})) callback(*handle);
    return true;
}

// Each handle is copied, because Stop() takes a reference and erases the list element it would
// otherwise refer to.
void Wait::StopAll() {
    while (IsActive()) Stop(Handle(instance_->waits_.back()));
}

void Wait::CompleteAll() {
    if (!instance_) return;
    // Iterates over a copy, because Complete() changes `waits_`.
    for (const Handle& wait : std::vector(instance_->waits_)) Complete(wait);
}

}
