#pragma once
#include "widgets/motion/ignore_time_scale.h"

namespace velmorine {

// Moves its object to `target`, easing out. Disables itself on arrival.
class SpringPosition : public IgnoreTimeScale {
public:
    host::Vec2 target;
    float strength = 10;
    bool worldSpace = false;  // whether `target` is a world position instead of a local one
    bool ignoreTimeScale = false;
    std::function<void()> onFinished;
    Ref<host::SceneObject> eventReceiver;  // its operation `callWhenFinished` is also called on arrival
    std::string callWhenFinished;

    // Reuses the object's SpringPosition, or adds one.
    static SpringPosition& Begin(host::SceneObject& object, host::Vec2 target, float strength);

    void Update() override;
    static void Fields(auto& field) {
        Component::Fields(field), field("target", &SpringPosition::target),
            field("strength", &SpringPosition::strength);
        field("worldSpace", &SpringPosition::worldSpace), field("ignoreTimeScale", &SpringPosition::ignoreTimeScale);
        field("onFinished", &SpringPosition::onFinished), field("eventReceiver", &SpringPosition::eventReceiver, true);
        field("callWhenFinished", &SpringPosition::callWhenFinished);
    }

private:
    float arrivalDistance_ = 0;  // distance that counts as arrival; 0 before the first update
};

}
