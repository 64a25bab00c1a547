#pragma once

namespace velmorine {

// Delays hiding an overlay by one frame, so that it doesn't flicker if it is shown again immediately.
class DelayedHide {
public:
    void Start() { isPending_ = true; }
    void Stop() { isPending_ = false; }
    bool UpdateAndCheckDue() {  // returns whether to hide the overlay now; call this once per frame
        pendingFrameCount_ = isPending_ ? pendingFrameCount_ + 1 : 0;
        if (pendingFrameCount_ < 2) return false;
        isPending_ = false, pendingFrameCount_ = 0;
        return true;
    }

private:
    bool isPending_ = false;
    int pendingFrameCount_ = 0;
};

}
