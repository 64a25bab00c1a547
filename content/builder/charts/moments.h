#pragma once
#include "chart.h"

#include <optional>
#include <utility>
#include <vector>

namespace velmorine::content {

// Something in the music that asks for a touch.
struct Moment {
    const Section* section = nullptr;
    int at = 0, end = 0;          // ticks
    double time = 0, weight = 0;  // seconds
    std::optional<int> pitch;     // none for a drum
    bool accent = false, melody = false;
    std::vector<std::pair<int, int>> then;  // {tick, pitch} of the notes that are sung on
};

// Those that a difficulty asks for: the heaviest that keep their distance.
std::vector<Moment> Listen(const Score& score, const Difficulty& difficulty);

}
