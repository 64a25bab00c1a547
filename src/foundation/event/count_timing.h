#pragma once

namespace velmorine {

// Fires every `Count` updates. If `Count` is 0, fires only when `Current` reaches 0.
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
