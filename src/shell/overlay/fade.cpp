/*
 * Animates the opacity of a coloured graphic through one shared instance. In() and Out() both go
 * through StartFade(), which records the start time and activates the object; Update() then
 * derives the alpha from real time until the progress reaches 1 and the callback runs. A finished
 * fade-in closes itself, while a finished fade-out stays opaque until Close() or another fade.
 */
#include "shell/overlay/fade.h"

#include "shell/overlay/screen_lock.h"

namespace velmorine {

using host::Clock;

void Fade::OnCreated() {
    instance_ = this;
    isActive_ = false, state_ = STATE::None;
    object().SetActive(false);
}

void Fade::StartFade(STATE state, host::Color color, float timeLength, OnDoneCallback callback, float depth) {
    if (!instance_) return;
    Fade& fade = *instance_;
    state_ = state;
    ++fade.fadeCount_;
    fade.fill->color = color;
    SetDepth(depth);
    fade.timeStart_ = Clock::realTime, fade.timeLength_ = timeLength;
    {
        const CancelDroppedCallbacks guard;
        fade.callback_ = std::move(callback);
    }
    fade.delayedHide_.Stop();
    fade.Active();
    isActive_ = true;
    ScreenLock::Notify(SCREEN_LOCK, true);
    // Sets the initial alpha at once. If `timeLength` is 0, the progress is already 1, so the
    // callback runs before StartFade() returns.
    fade.UpdateAlpha();
}

void Fade::In(host::Color color, float timeLength, OnDoneCallback callback, float depth) {
    StartFade(STATE::FadeIn, color, timeLength, std::move(callback), depth);
}
void Fade::Out(host::Color color, float timeLength, OnDoneCallback callback, float depth) {
    StartFade(STATE::FadeOut, color, timeLength, std::move(callback), depth);
}

void Fade::UpdateAlpha() {
    if (state_ == STATE::None) return;
    const float progress = timeLength_ > 0 ? std::min((Clock::realTime - timeStart_) / timeLength_, 1.) : 1;
    const bool isFadeIn = state_ == STATE::FadeIn;
    fill->color.a = isFadeIn ? 1 - progress : progress;
    if (progress < 1) return;
    // Must come before the callback, which may start a new fade and set its own state.
    state_ = STATE::None;
    const int fadeCountBeforeCallback = fadeCount_;
    callback_();
    // Don't close the fade if the callback has started a new one.
    if (isFadeIn && fadeCountBeforeCallback == fadeCount_) Close();
}

void Fade::Close() {
    if (!instance_) return;
    // The object is hidden by the second LateUpdate() from here, unless StartFade() cancels that
    // first. The screen lock is released without this delay.
    instance_->delayedHide_.Start();
    const CancelDroppedCallbacks guard;
    instance_->callback_.Drop();
    state_ = STATE::None;
    if (std::exchange(isActive_, false)) ScreenLock::Notify(SCREEN_LOCK, false);
}

void Fade::Stop() { state_ = STATE::None; }

void Fade::SetDepth(float depth) {
    if (instance_) instance_->fill->object().box.z = depth;
}

void Fade::LateUpdate() {
    if (delayedHide_.UpdateAndCheckDue()) Inactive();
}

}
