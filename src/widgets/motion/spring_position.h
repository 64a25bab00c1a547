#pragma once
#include "widgets/motion/ignore_time_scale.h"

namespace velmorine {

// Draws its object to a place, fast at first. Once there, it switches itself off.
class SpringPosition : public IgnoreTimeScale {
public:
    host::Vec2 target;
    float strength = 10;
    bool worldSpace = false;  // the target is counted from the middle of the root, else as the position of its box
    bool ignoreTimeScale = false;
    std::function<void()> onFinished;
    Ref<host::SceneObject> eventReceiver;  // whose operation of that name is called then, too
    std::string callWhenFinished;

    // Takes the one that the object has, or gives it one.
    static SpringPosition& Begin(host::SceneObject& object, host::Vec2 target, float strength);

    void Update() override;
    static void Fields(auto& f) {
        Component::Fields(f), f("target", &SpringPosition::target), f("strength", &SpringPosition::strength);
        f("worldSpace", &SpringPosition::worldSpace), f("ignoreTimeScale", &SpringPosition::ignoreTimeScale);
        f("onFinished", &SpringPosition::onFinished), f("eventReceiver", &SpringPosition::eventReceiver, true);
        f("callWhenFinished", &SpringPosition::callWhenFinished);
    }

private:
    float near_ = 0;  // the distance at which it is there; 0 until it sets out
};

}
