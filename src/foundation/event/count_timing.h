#pragma once

namespace velmorine {

// Counts updates, and sets `IsTiming` at every `Count`-th one.
struct CountTiming {
    int Count = 0, Current = 0;
    bool IsTiming = false;  // whether the last update was such a one

    bool UpdateTiming() {
        ++Current;
        return IsTiming = (Count ? Current % Count : Current) == 0;
    }
    void Reset() { Current = 0; }
};

}
