#pragma once
#include "chart.h"

#include <optional>
#include <utility>
#include <vector>

namespace velmorine::content {

// A point in the music at which the player may tap.
struct Moment {
    const Section* section = nullptr;
    int at = 0, end = 0;
    double time = 0, weight = 0;  // `time` in seconds; `weight` is its importance
    std::optional<int> pitch;     // only for melodies
    bool accent = false, melody = false;
    std::vector<std::pair<int, int>> then;  // {tick, pitch} of the notes that are slurred to it
};

// Returns the moments for a difficulty: the most important ones that are far enough apart.
std::vector<Moment> ChooseMoments(const Score& score, const Difficulty& difficulty);

}
