#pragma once
#include "host/canvas/ease.h"
#include "host/object/scene_object.h"

namespace velmorine::host {

// Changes a number over time, in unscaled seconds. Calling `Run` again replaces the current movement.
class Tween {
public:
    // If the owner's object is inactive, this jumps to the end immediately. `done` isn't called if the movement is
    // stopped.
    void Run(Component& owner, float from, float to, float seconds, std::function<void(float)> apply, Ease ease = {},
             std::function<void()> done = {});
    void Stop();
    bool running() const { return job_; }

private:
    Ref<Job> job_;
};

}
