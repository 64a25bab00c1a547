#pragma once
#include "host/canvas/ease.h"
#include "host/object/scene_object.h"

namespace velmorine::host {

// Moves a number over time, in unscaled seconds, one movement at a time: a new one takes the place of the one before.
class Tween {
public:
    // On an inactive object the end comes at once. `done` is not called for a movement that was broken off.
    void Run(Component& owner, float from, float to, float seconds, std::function<void(float)> apply, Ease ease = {},
             std::function<void()> done = {});
    void Stop();
    bool running() const { return job_; }

private:
    Ref<Job> job_;
};

}
