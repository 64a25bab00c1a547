#pragma once
#include "host/input/input.h"

namespace velmorine::host {

// Makes what happened to the fingers into one touch of each a frame. Where more happened, the rest comes in the next
// frames, each with its own time: a quick tap begins in one frame and ends in another.
class Fingers {
public:
    void Take(const Touch& event) { events_.push_back(event); }
    void CancelAll(int64_t time);
    const std::vector<Touch>& Frame(bool severalAtOnce);

private:
    std::vector<Touch> events_, touches_;
};

}
