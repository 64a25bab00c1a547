#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Moves something from one state to another. It runs whenever its object becomes active, unless it is switched off.
class UITweener : public host::Component {
public:
    enum Method { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    enum Style { Once, Loop, PingPong };
    Method method = Linear;
    Style style = Once;
    bool ignoreTimeScale = true;
    float delay = 0, duration = 1;  // seconds
    bool steeperCurves = false;
    std::function<void()> onFinished;  // at each end of a `Once`, after which it switches itself off

    void Play(bool forward);
    void Toggle();              // to the other end
    void Reset();               // to the end that it comes from
    void Sample(float factor);  // shows it at that point of its way, from 0 to 1
    bool IsForward() const { return direction_ > 0; }

    void Enabled() override;
    void Update() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("method", &UITweener::method), f("style", &UITweener::style);
        f("ignoreTimeScale", &UITweener::ignoreTimeScale), f("delay", &UITweener::delay);
        f("duration", &UITweener::duration), f("steeperCurves", &UITweener::steeperCurves);
        f("onFinished", &UITweener::onFinished);
    }

protected:
    virtual void OnUpdate(float value) = 0;
    void Restart(float duration);  // forwards, once, from its start

    template <class T> static T& Of(host::SceneObject& object) {
        T* tween = object.Get<T>();
        return tween ? *tween : object.Add<T>();
    }

private:
    float Ease(float factor) const;
    float factor_ = 0;
    int direction_ = 1;
    double start_ = 0;  // Clock::real
};

}
