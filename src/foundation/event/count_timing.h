#pragma once

namespace velmorine {

// A counter that fires at every `Count`-th update. If `Count` is 0, it only fires when `Current` reaches 0.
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
