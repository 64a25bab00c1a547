#pragma once

namespace velmorine {

// Blocks all touches and the back key while it exists. A routine that holds one releases it when it ends, for whatever
// reason. Never hold one during a request to the server: if that fails, the player must be able to respond to the
// error. LoadingIndicator::Hold is enough there.
class TouchLock {
public:
    static bool IsHeld() { return held_ > 0; }
    TouchLock();
    TouchLock(const TouchLock&) = delete;
    ~TouchLock();

private:
    static inline int held_ = 0;
};

}
