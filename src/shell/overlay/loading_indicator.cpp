/*
 * Drives a spinner from two independent request flags and a transition flag, all static, while a
 * single instance owns the scene objects. A request shows the spinner either at once or through
 * the Wait and FadeIn states, which LateUpdate() advances by comparing the clock with
 * `startTime_`. Clearing a request only starts the delayed hide; LateUpdate() hides the object
 * when that is due and neither request is set. A transition is ended by a task that waits for its
 * closing clip.
 */
#include "shell/overlay/loading_indicator.h"

#include "engine_ext/coroutine_task_manager.h"
#include "shell/overlay/screen_lock.h"

namespace velmorine {

using host::Clock;

void LoadingIndicator::OnCreated() {
    instance_ = this;
    isRequested_ = isRequestedTwo_ = isTransition_ = false;
    Hide();
}

void LoadingIndicator::RequestIndicator(bool& requestFlag, bool isSmooth) {
    // Sets the flag in any case, but starts the show sequence only if the spinner isn't active
    // yet. A second request therefore joins the running spinner without restarting its wait or
    // fade.
    if (!std::exchange(requestFlag, true) && !IsActive()) FireShowIndicator(isSmooth);
    delayedHide_.Stop();
}

void LoadingIndicator::ClearRequest(bool& requestFlag) {
    if (instance_ && std::exchange(requestFlag, false) && !isTransition_) instance_->delayedHide_.Start();
}

void LoadingIndicator::Active(int errorCode) {
    ++changeCount_;
    if (!instance_) return;
    instance_->ShowErrorCode(errorCode);
    instance_->RequestIndicator(isRequested_, /*isSmooth=*/false);
}

void LoadingIndicator::ActiveWithSmooth() {
    ++changeCount_;
    if (instance_) instance_->RequestIndicator(isRequested_, /*isSmooth=*/true);
}
void LoadingIndicator::ActiveTwo() {
    if (instance_) instance_->RequestIndicator(isRequestedTwo_, true);
}
void LoadingIndicator::Complete() { ++changeCount_, ClearRequest(isRequested_); }
void LoadingIndicator::CompleteTwo() { ClearRequest(isRequestedTwo_); }
bool LoadingIndicator::IsActive() { return instance_ && instance_->IsActivate(); }

LoadingIndicator::Holder::Holder() {
    ActiveWithSmooth();
    // Must be read after ActiveWithSmooth(), which increments the counter itself. Otherwise, the
    // destructor would see a change and not call Complete().
    changeCountAtStart_ = changeCount_;
}
LoadingIndicator::Holder::~Holder() {
    if (changeCountAtStart_ == changeCount_) Complete();
}

void LoadingIndicator::ShowErrorCode(int errorCode) {
    if (codeText) codeText->text = errorCode ? std::to_string(errorCode) : "";
}

void LoadingIndicator::FireShowIndicator(bool isSmooth) {
    loading->box.angle = 0;
    startTime_ = Clock::now;
    // A smooth start needs at least one phase with a duration. If `waitTime` is 0 and `fadeInTime`
    // is 0.5, it begins with FadeIn; if both are 0, the spinner is fully visible at once.
    isSmooth &= waitTime > 0 || fadeInTime > 0;
    renderState_ = !isSmooth ? RENDER::Render : waitTime > 0 ? RENDER::Wait : RENDER::FadeIn;
    SetAlpha(isSmooth ? 0 : 1);
    Show();
    ScreenLock::Notify(SCREEN_LOCK, true);
}

void LoadingIndicator::SetAlpha(float fadeProgress) {
    const bool isVisible = renderState_ != RENDER::Wait;
    circleCanvasGroup->alpha = isVisible ? std::lerp(fadeStartAplha, 1, fadeProgress) : 0;
    shadowCanvasGroup->alpha = isVisible ? AlphaMax_Shadow * std::lerp(fadeStartAplha, 1, fadeProgress) : 0;
}

void LoadingIndicator::Update() { loading->box.angle = std::fmod(loading->box.angle - rotateSpeed, 360); }

void LoadingIndicator::LateUpdate() {
    // If the other request is still set when the delay ends, the hide is discarded; clearing that
    // request later starts a new delay.
    if (delayedHide_.UpdateAndCheckDue() && !isRequested_ && !isRequestedTwo_) {
        Hide();
        return ScreenLock::Notify(SCREEN_LOCK, false);
    }
    if (renderState_ == RENDER::Render || isTransition_) return;
    const float duration = renderState_ == RENDER::Wait ? waitTime : fadeInTime;
    const double elapsed = Clock::now - startTime_;
    if (elapsed >= duration) {
        // Wait leads to FadeIn, or directly to Render if there is no fade-in time. The clock
        // restarts so that FadeIn is measured from its own beginning.
        renderState_ = renderState_ == RENDER::Wait && fadeInTime > 0 ? RENDER::FadeIn : RENDER::Render;
        startTime_ = Clock::now;
        return SetAlpha(renderState_ == RENDER::Render);
    }
    if (renderState_ == RENDER::FadeIn) SetAlpha(elapsed / duration);
}

void LoadingIndicator::TranditionActive(int errorCode) {
    if (!instance_) return;
    instance_->ShowErrorCode(errorCode);
    if (std::exchange(isTransition_, true)) return;
    instance_->Show();
    instance_->ShowTransition(true);
}

void LoadingIndicator::ShowTransition(bool isShown) {
    shadowCanvasGroup->object().SetActive(!isShown);
    if (TranditonAnimator) TranditonAnimator->object().SetActive(isShown);
}

void LoadingIndicator::TranditionComplete() {
    if (!instance_ || !isTransition_) return;
    if (instance_->TranditonAnimator) instance_->TranditonAnimator->Trigger("end_anim");
    CoroutineTaskManager::AddTask([]() -> host::Routine {
        co_await host::NextFrame();
        // The condition also ends the wait when the instance disappears, so the instance has to be
        // checked again before it is used.
        co_await host::Until([] { return !instance_ || instance_->IsTransitionOver(); });
        if (!instance_) co_return;
        isTransition_ = false;
        instance_->ShowTransition(false);
        if (!isRequested_ && !isRequestedTwo_) instance_->Hide();
    });
}

bool LoadingIndicator::IsTransitionOver() const {
    const bool isVisible = TranditonAnimator && TranditonAnimator->object().isActive();
    const auto* clipState = isVisible ? TranditonAnimator->currentState() : nullptr;
    // Without an active animator or a current clip there is nothing to wait for, so the transition
    // counts as over.
    return !clipState || (clipState->clip.name == "Nr_Transition_out" && !TranditonAnimator->isPlaying());
}

}
