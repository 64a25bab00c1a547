#pragma once
#include "host/input/input.h"

namespace velmorine::host {

// Turns touch events into at most one touch per finger and frame. Further events wait for the next frames, but keep
// their timestamps. So a quick tap begins in one frame and ends in the next.
class Fingers {
public:
    void AddEvent(const Touch& event) { events_.push_back(event); }
    void CancelAll(int64_t time);
    const std::vector<Touch>& Frame(bool allowsMultiTouch);

private:
    std::vector<Touch> events_, touches_;
};

}
