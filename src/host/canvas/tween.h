#pragma once
#include "host/canvas/ease.h"
#include "host/object/scene_object.h"

namespace velmorine::host {

// Animates a number, in unscaled time. Calling `Run` again replaces the current animation.
class Tween {
public:
    // If the owner's object is inactive, the animation jumps to its end. `done` isn't called if it is stopped.
    void Run(Component& owner, float from, float to, float seconds, std::function<void(float)> apply, Ease ease = {},
             std::function<void()> done = {});
    void Stop();
    bool running() const { return job_; }

private:
    Ref<Job> job_;
};

}
