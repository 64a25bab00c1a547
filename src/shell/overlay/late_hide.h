#pragma once

namespace velmorine {

// Hides an overlay one frame late, so that it doesn't flicker if it is shown again immediately.
class LateHide {
public:
    void Start() { isPending_ = true; }
    void Stop() { isPending_ = false; }
    bool IsDue() {  // returns whether to hide the overlay now; call this once per frame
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
