#pragma once

namespace velmorine {

// Fires at every n-th update; with a count of 0 only when it passes 0.
struct CountTiming {
    int Count = 0, Current = 0;
    bool IsTiming = false;  // whether the last update fired

    bool UpdateTiming() {
        ++Current;
        return IsTiming = (Count ? Current % Count : Current) == 0;
    }
    void Reset() { Current = 0; }
};

}
