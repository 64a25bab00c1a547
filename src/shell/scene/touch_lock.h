#pragma once

namespace velmorine {

// Blocks all touches and the back key while it exists. If a routine holds one, it is released whenever the routine
// ends, even by an exception. Never hold one during a request to the server: if that fails, the player must be able to
// respond to the error. LoadingIndicator::Hold is enough there.
class TouchLock {
public:
    static bool IsHeld() { return count_ > 0; }
    TouchLock();
    TouchLock(const TouchLock&) = delete;
    ~TouchLock();

private:
    static inline int count_ = 0;
};

}
