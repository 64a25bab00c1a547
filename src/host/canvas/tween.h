#pragma once
#include "host/canvas/ease.h"
#include "host/object/scene_object.h"

namespace velmorine::host {

// Animates a number in real time, ignoring the game's time scale. Calling `Run` again replaces the current animation.
class Tween {
public:
    // Passes the current number to `applyValue` each frame. Calls `onDone` at the end, unless the animation is stopped
    // first.
    void Run(Component& owner, float from, float to, float seconds, std::function<void(float)> applyValue,
             Ease ease = {}, std::function<void()> onDone = {});
    void Stop();
    bool isRunning() const { return job_; }

private:
    Ref<Job> job_;
};

}
