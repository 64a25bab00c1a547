/*
 * Shows a message through a shared instance in two timed phases, display and fade-out. Both use
 * the same start time and length: Update() calls Fade() when the first phase ends, which restarts
 * the timer, and Complete() when the second one does.
 */
#include "shell/overlay/toast.h"

#include "host/time/clock.h"

namespace velmorine {

using host::Clock;

void Toast::OnCreated() {
    instance_ = this;
    object().SetActive(false);
}

void Toast::Active(const std::string& text, bool isTouchable, float timeLength, std::function<void()> callback) {
    if (!instance_) return;
    Toast& toast = *instance_;
    toast.View::Active();
    toast.isActive_ = true, toast.isFade_ = false, toast.isTouchable_ = isTouchable;
    toast.strip->alpha = 1, toast.label->text = text;
    toast.timeStart_ = Clock::realTime, toast.timeLength_ = timeLength;
    const CancelDroppedCallbacks guard;
    toast.completeCallback_ = std::move(callback);
}

void Toast::Fade() {
    constexpr float fadeSeconds = 0.2f;
    isFade_ = true, timeStart_ = Clock::realTime, timeLength_ = fadeSeconds;
}

void Toast::Touch() {
    if (isTouchable_) Fade();
}

void Toast::Update() {
    const float progress = timeLength_ > 0 ? std::min((Clock::realTime - timeStart_) / timeLength_, 1.) : 1;
    if (isFade_) strip->alpha = 1 - progress;
    if (progress < 1) return;
    if (isFade_) Complete();
    else Fade();
}

void Toast::Complete() {
    // The toast is deactivated before the callback runs. In the opposite order, a message shown by
    // the callback would be hidden again immediately.
    isActive_ = false;
    Inactive();
    completeCallback_();
}

}
