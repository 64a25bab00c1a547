#pragma once

namespace velmorine {

// Counts updates, to trigger something on every `Count`-th one.
struct CountTiming {
    int Count = 0, Current = 0;
    bool IsTiming = false;  // true after every `Count`-th update

    bool UpdateTiming() {
        ++Current;
        return IsTiming = (Count ? Current % Count : Current) == 0;
    }
    void Reset() { Current = 0; }
};

}
