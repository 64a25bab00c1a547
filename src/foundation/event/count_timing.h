#pragma once

namespace velmorine {

// Counts updates, to trigger something on every `Count`-th one.
struct CountTiming {
    int Count = 0, Current = 0;
    bool IsTiming = false;  // whether the last update was a `Count`-th one

    bool UpdateTiming() {
        ++Current;
        return IsTiming = (Count ? Current % Count : Current) == 0;
    }
    void Reset() { Current = 0; }
};

}
