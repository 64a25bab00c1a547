#pragma once

namespace velmorine {

// While one exists, nothing can be touched, and the back key does nothing. It belongs to the routine that holds it, and
// ends with that, whatever ends it. Never hold one across a question to the server: who is told that it failed must be
// able to answer. LoadingIndicator::Hold is enough there.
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
