#pragma once
#include "widgets/motion/ignore_time_scale.h"

#include <optional>

namespace velmorine {

// Base class for animations between two states. Unless disabled, they start when their object becomes active.
class UITweener : public IgnoreTimeScale {
public:
    enum Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    enum Style { Once, Loop, PingPong };
    Method method = Linear;
    Style style = Once;
    bool ignoreTimeScale = true;
    float delay = 0, duration = 1;  // seconds; `delay` always uses real time
    bool steeperCurves = false;
    int tweenGroup = 0;  // free for use by callers

    // Called when a `Once` tween reaches either end. By then, the tween is already disabled.
    std::function<void()> onFinished;
    Ref<host::SceneObject> eventReceiver;  // its operation `callWhenFinished` is also called
    std::string callWhenFinished;

    // Plays the object's tween of type T once, from start to end. Adds the tween if it is missing. If `duration` is 0,
    // skips to the end.
    template <class T> static T& Begin(host::SceneObject& object, float duration) {
        T& tween = GetOrAdd<T>(object);
        tween.Restart(duration);
        return tween;
    }

    void Play(bool forward);
    void Toggle();                                         // reverses the direction; at the start, plays forwards
    void Reset();                                          // returns to where the tween starts in its current direction
    void Sample(float progress, bool isFinished = false);  // shows the state at `progress`, 0 to 1
    bool IsForward() const { return direction_ > 0; }

    void OnEnabled() override { IgnoreTimeScale::OnEnabled(), startTime_.reset(); }
    void OnEnabledChanged() override { IgnoreTimeScale::OnEnabledChanged(), startTime_.reset(); }
    void Update() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("method", &UITweener::method), visit("style", &UITweener::style);
        visit("ignoreTimeScale", &UITweener::ignoreTimeScale), visit("delay", &UITweener::delay);
        visit("duration", &UITweener::duration), visit("steeperCurves", &UITweener::steeperCurves);
        visit("tweenGroup", &UITweener::tweenGroup), visit("onFinished", &UITweener::onFinished);
        visit("eventReceiver", &UITweener::eventReceiver, true),
            visit("callWhenFinished", &UITweener::callWhenFinished);
    }

protected:
    virtual void OnUpdate(float value, bool isFinished) = 0;
    void Restart(float duration);

    template <class T> static T& GetOrAdd(host::SceneObject& object) {
        T* tween = object.Get<T>();
        return tween ? *tween : object.Add<T>();
    }

private:
    float Ease(float progress) const;
    void Stop() { enabled = false, startTime_.reset(); }
    float progress_ = 0;
    int direction_ = 1;
    std::optional<double> startTime_;  // Clock::realTime when the delay ends; set by the first update after a start
};

}
