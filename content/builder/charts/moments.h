#pragma once
#include "chart.h"

#include <optional>
#include <utility>
#include <vector>

namespace velmorine::content {

// A point in the music at which the player may tap.
struct Moment {
    const Section* section = nullptr;
    int tick = 0, endTick = 0;
    double time = 0, weight = 0;  // `time` is in seconds, `weight` is the importance
    std::optional<int> pitch;     // only set for notes of melody parts
    bool isAccent = false, isMelody = false;
    std::vector<std::pair<int, int>> slurredNotes;  // {tick, pitch} of notes slurred to this one
};

// Chooses important moments that are far enough apart for the difficulty.
std::vector<Moment> ChooseMoments(const Score& score, const Difficulty& difficulty);

}
