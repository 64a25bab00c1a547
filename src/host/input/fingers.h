#pragma once
#include "host/input/input.h"

namespace velmorine::host {

// Delivers at most one event per finger in each frame. So a tap that begins and ends between two frames isn't missed:
// its release is delivered one frame later. Successive movements are combined.
class Fingers {
public:
    void AddEvent(const Touch& event) { events_.push_back(event); }
    void CancelAll(int64_t time);
    const std::vector<Touch>& UpdateTouches(bool allowsMultiTouch);

private:
    std::vector<Touch> events_, touches_;
};

}
