#pragma once

namespace velmorine {

// Overlays go only in the second frame after their last user. Where the next one comes by then, nothing flickers.
class LateHide {
public:
    void Start() { counts_ = true; }
    void Stop() { counts_ = false; }
    bool IsDue() {  // asked once a frame
        frames_ = counts_ ? frames_ + 1 : 0;
        if (frames_ < 2) return false;
        counts_ = false, frames_ = 0;
        return true;
    }

private:
    bool counts_ = false;
    int frames_ = 0;
};

}
