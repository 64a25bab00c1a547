#pragma once
#include "../sound/sound.h"
#include "score.h"

namespace velmorine::content {

constexpr double leadInSeconds =
    0.25;  // seconds of silence before the first beat, unless the score is a loop or cut off

constexpr double ringOutSeconds = 4;  // seconds after the last bar for the sound to fade, unless the score is cut off

// Plays, mixes and masters a score. `loudness` is in LUFS.
Sound RenderScore(const Score& score, double loudness);

}
