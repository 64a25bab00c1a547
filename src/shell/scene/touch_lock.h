#pragma once

namespace velmorine {

// Blocks all touches and the back key while this object exists. In a routine, the lock is released however the routine
// ends, even by an exception. Never hold one during a server request: the player must be able to respond to errors. Use
// LoadingIndicator::Hold there instead.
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
