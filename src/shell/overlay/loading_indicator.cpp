#include "shell/overlay/loading_indicator.h"

#include "engine_ext/coroutine_task_manager.h"
#include "shell/overlay/screen_lock.h"

namespace velmorine {

using host::Clock;

void LoadingIndicator::Created() {
    instance_ = this;
    isOne_ = isTwo_ = isTrandition_ = false;
    Hide();
}

void LoadingIndicator::Raise(bool& request, bool isSmooth) {
    if (!std::exchange(request, true) && !IsActive()) FireShowIndicator(isSmooth);
    hide_.Stop();
}

void LoadingIndicator::Drop(bool& request) {
    if (instance_ && std::exchange(request, false) && !isTrandition_) instance_->hide_.Start();
}

void LoadingIndicator::Active(int errorCode) {
    ++touches_;
    if (!instance_) return;
    instance_->SetCode(errorCode);
    instance_->Raise(isOne_, false);
}

void LoadingIndicator::ActiveWithSmooth() {
    ++touches_;
    if (instance_) instance_->Raise(isOne_, true);
}
void LoadingIndicator::ActiveTwo() {
    if (instance_) instance_->Raise(isTwo_, true);
}
void LoadingIndicator::Complete() { ++touches_, Drop(isOne_); }
void LoadingIndicator::CompleteTwo() { Drop(isTwo_); }
bool LoadingIndicator::IsActive() { return instance_ && instance_->IsActivate(); }

LoadingIndicator::Holder::Holder() {
    ActiveWithSmooth();
    touch_ = touches_;
}
LoadingIndicator::Holder::~Holder() {
    if (touch_ == touches_) Complete();
}

void LoadingIndicator::SetCode(int errorCode) {
    if (codeText) codeText->text = errorCode ? std::to_string(errorCode) : "";
}

void LoadingIndicator::FireShowIndicator(bool isSmooth) {
    loading->box.angle = 0;
    startTime_ = Clock::now;
    isSmooth &= waitTime > 0 || fadeInTime > 0;
    renderState_ = !isSmooth ? RENDER::Render : waitTime > 0 ? RENDER::Wait : RENDER::FadeIn;
    SetAlpha(isSmooth ? 0 : 1);
    Show();
    ScreenLock::Notify(SCREEN_LOCK, true);
}

void LoadingIndicator::SetAlpha(float step) {
    const bool isSeen = renderState_ != RENDER::Wait;
    circleCanvasGroup->alpha = isSeen ? std::lerp(fadeStartAplha, 1, step) : 0;
    shadowCanvasGroup->alpha = isSeen ? AlphaMax_Shadow * std::lerp(fadeStartAplha, 1, step) : 0;
}

void LoadingIndicator::Update() { loading->box.angle = std::fmod(loading->box.angle - rotateSpeed, 360); }

void LoadingIndicator::LateUpdate() {
    if (hide_.IsDue() && !isOne_ && !isTwo_) {
        Hide();
        return ScreenLock::Notify(SCREEN_LOCK, false);
    }
    if (renderState_ == RENDER::Render || isTrandition_) return;
    const float length = renderState_ == RENDER::Wait ? waitTime : fadeInTime;
    const double passed = Clock::now - startTime_;
    if (passed >= length) {
        renderState_ = renderState_ == RENDER::Wait && fadeInTime > 0 ? RENDER::FadeIn : RENDER::Render;
        startTime_ = Clock::now;
        return SetAlpha(renderState_ == RENDER::Render);
    }
    if (renderState_ == RENDER::FadeIn) SetAlpha(passed / length);
}

void LoadingIndicator::TranditionActive(int errorCode) {
    if (!instance_) return;
    instance_->SetCode(errorCode);
    if (std::exchange(isTrandition_, true)) return;
    instance_->Show();
    instance_->SetTranditionShown(true);
}

void LoadingIndicator::SetTranditionShown(bool shown) {
    shadowCanvasGroup->object().SetActive(!shown);
    if (TranditonAnimator) TranditonAnimator->object().SetActive(shown);
}

void LoadingIndicator::TranditionComplete() {
    if (!instance_ || !isTrandition_) return;
    if (instance_->TranditonAnimator) instance_->TranditonAnimator->Trigger("end_anim");
    CoroutineTaskManager::AddTask([]() -> host::Routine {
        co_await host::NextFrame();
        co_await host::Until([] { return !instance_ || instance_->IsTranditionOver(); });
        if (!instance_) co_return;
        isTrandition_ = false;
        instance_->SetTranditionShown(false);
        if (!isOne_ && !isTwo_) instance_->Hide();
    });
}

bool LoadingIndicator::IsTranditionOver() const {
    const bool isSeen = TranditonAnimator && TranditonAnimator->object().active();
    const auto* state = isSeen ? TranditonAnimator->current() : nullptr;
    return !state || (state->clip.name == "Nr_Transition_out" && !TranditonAnimator->playing());
}

}
