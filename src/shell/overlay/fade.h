/*
 * Declares a fade overlay whose static functions act on a single registered instance. The state
 * and the active flag are static, so Purge() leaves them unchanged, while the timing, the callback
 * and the graphic belong to the instance.
 */
#pragma once
#include "host/canvas/graphic.h"
#include "shell/answer.h"
#include "shell/overlay/delayed_hide.h"
#include "shell/view.h"

namespace velmorine {

// Fades the screen to a colour (Out) or back from it (In).
class Fade : public View {
public:
    static constexpr int SCREEN_LOCK = 7772;
    enum class STATE { None, FadeIn, FadeOut };
    using OnDoneCallback = std::function<void()>;

    static void In(host::Color color, float timeLength, OnDoneCallback callback = {}, float depth = 0);
    static void Out(host::Color color, float timeLength, OnDoneCallback callback = {}, float depth = 0);
    static void Close();
    static void Stop();  // freezes the fade at its current opacity, without calling the callback
    static void SetDepth(float depth);
    static bool IsActive() { return instance_ && isActive_; }
    // Becomes false when a fade ends or is stopped, although IsActive() can still be true because
    // the graphic continues to cover the screen.
    static bool IsRunning() { return state_ != STATE::None; }
    static STATE State() { return state_; }
    static void Purge() { instance_ = {}; }

    void OnCreated() override;
    void Update() override { UpdateAlpha(); }
    void LateUpdate() override;
    static void VisitFields(auto& visit) { View::VisitFields(visit), visit("fill", &Fade::fill); }

private:
    static void StartFade(STATE state, host::Color color, float timeLength, OnDoneCallback callback, float depth);
    void UpdateAlpha();

    static inline Ref<Fade> instance_;
    static inline bool isActive_ = false;
    static inline STATE state_ = STATE::None;
    OneShot<> callback_;
    double timeStart_ = 0;
    float timeLength_ = 0;
    // Incremented by each StartFade(), so that UpdateAlpha() can tell whether the callback it has
    // just called started another fade.
    int fadeCount_ = 0;
    Ref<host::Graphic> fill;
    DelayedHide delayedHide_;
};

}
