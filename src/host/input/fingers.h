#pragma once
#include "host/input/input.h"

namespace velmorine::host {

// Passes on only one touch event per finger in each frame. Later events wait for the next frames, so that a quick tap
// isn't missed: it begins in one frame and ends in the next.
class Fingers {
public:
    void AddEvent(const Touch& event) { events_.push_back(event); }
    void CancelAll(int64_t time);
    const std::vector<Touch>& Frame(bool allowsMultiTouch);

private:
    std::vector<Touch> events_, touches_;
};

}
