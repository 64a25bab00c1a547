#pragma once

namespace velmorine {

// Blocks touches and the back key while this object exists. Don't use it during a server request, because the player
// couldn't respond to error popups: use LoadingIndicator::KeepVisible instead.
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
