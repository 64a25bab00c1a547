#pragma once
#include "widgets/motion/ignore_time_scale.h"

namespace velmorine {

// Moves its object towards `target`, slowing down on the way. Disables itself on arrival.
class SpringPosition : public IgnoreTimeScale {
public:
    host::Vec2 target;
    float strength = 10;
    bool worldSpace = false;  // whether `target` is a world position instead of a local one
    bool ignoreTimeScale = false;
    std::function<void()> onFinished;
    Ref<host::SceneObject> eventReceiver;  // its operation `callWhenFinished` is also called on arrival
    std::string callWhenFinished;

    // Starts moving the object. Reuses its SpringPosition or adds one.
    static SpringPosition& Begin(host::SceneObject& object, host::Vec2 target, float strength);

    void Update() override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("target", &SpringPosition::target),
            visit("strength", &SpringPosition::strength);
        visit("worldSpace", &SpringPosition::worldSpace), visit("ignoreTimeScale", &SpringPosition::ignoreTimeScale);
        visit("onFinished", &SpringPosition::onFinished), visit("eventReceiver", &SpringPosition::eventReceiver, true);
        visit("callWhenFinished", &SpringPosition::callWhenFinished);
    }

private:
    float arrivalDistance_ = 0;  // distance from `target` that counts as arrival; 0 until the next update sets it
};

}
