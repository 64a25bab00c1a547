#pragma once
#include <algorithm>

namespace velmorine {

// Animates a number in the results by counting up from 0.
struct ScoreAnim {
    float AnimTime = 0;  // duration in seconds
    float Progress = 0;  // from 0 to 1
    bool IsPlaying = true;

    void SetElapsed(float elapsedSec) {
        Progress = AnimTime > 0 ? std::clamp(elapsedSec / AnimTime, 0.f, 1.f) : 1;
        IsPlaying = Progress < 1;
    }
    int CurrentValue(int finalValue) const { return IsPlaying ? int(float(finalValue) * Progress) : finalValue; }
};

}
