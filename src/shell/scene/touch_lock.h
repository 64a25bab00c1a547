#pragma once

namespace velmorine {

// While one exists, nothing can be touched.
class TouchLock {
public:
    TouchLock();
    TouchLock(const TouchLock&) = delete;
    ~TouchLock();

private:
    static inline int held_ = 0;
};

}
