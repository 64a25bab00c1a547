#pragma once
#include "widgets/motion/ignore_time_scale.h"

#include <optional>

namespace velmorine {

// Moves something from one state to another. It runs whenever its object becomes active, unless it is switched off.
class UITweener : public IgnoreTimeScale {
public:
    enum Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    enum Style { Once, Loop, PingPong };
    Method method = Linear;
    Style style = Once;
    bool ignoreTimeScale = true;
    float delay = 0, duration = 1;  // seconds; the delay is a real one
    bool steeperCurves = false;
    int tweenGroup = 0;  // a number by which callers can tell tweens apart

    // At each end of a `Once`, after which it switches itself off.
    std::function<void()> onFinished;
    Ref<host::SceneObject> eventReceiver;  // whose operation of that name is called, too
    std::string callWhenFinished;

    // Forwards, once, from its start, with the T that the object has, or gets. Without a duration it is there at once.
    template <class T> static T& Begin(host::SceneObject& object, float duration) {
        T& tween = Of<T>(object);
        tween.Restart(duration);
        return tween;
    }

    void Play(bool forward);
    void Toggle();                                       // to the other end
    void Reset();                                        // to the end that it comes from
    void Sample(float factor, bool isFinished = false);  // shows it at that point of its way, from 0 to 1
    bool IsForward() const { return direction_ > 0; }

    void Enabled() override { IgnoreTimeScale::Enabled(), start_.reset(); }
    void Switched() override { IgnoreTimeScale::Switched(), start_.reset(); }
    void Update() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("method", &UITweener::method), f("style", &UITweener::style);
        f("ignoreTimeScale", &UITweener::ignoreTimeScale), f("delay", &UITweener::delay);
        f("duration", &UITweener::duration), f("steeperCurves", &UITweener::steeperCurves);
        f("tweenGroup", &UITweener::tweenGroup), f("onFinished", &UITweener::onFinished);
        f("eventReceiver", &UITweener::eventReceiver, true), f("callWhenFinished", &UITweener::callWhenFinished);
    }

protected:
    virtual void OnUpdate(float value, bool isFinished) = 0;
    void Restart(float duration);

    template <class T> static T& Of(host::SceneObject& object) {
        T* tween = object.Get<T>();
        return tween ? *tween : object.Add<T>();
    }

private:
    float Ease(float factor) const;
    void Stop() { enabled = false, start_.reset(); }
    float factor_ = 0;
    int direction_ = 1;
    std::optional<double> start_;  // Clock::real at its first step; none until it is on
};

}
