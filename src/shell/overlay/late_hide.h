#pragma once

namespace velmorine {

// Delays hiding an overlay by a frame to prevent flicker if it is shown again immediately.
class LateHide {
public:
    void Start() { isPending_ = true; }
    void Stop() { isPending_ = false; }
    bool IsDue() {  // call once per frame
        frames_ = isPending_ ? frames_ + 1 : 0;
        if (frames_ < 2) return false;
        isPending_ = false, frames_ = 0;
        return true;
    }

private:
    bool isPending_ = false;
    int frames_ = 0;
};

}
