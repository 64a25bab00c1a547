#pragma once
#include "../sound/sound.h"
#include "score.h"

namespace velmorine::content {

// Silence before the first beat, unless the score is a loop or cut off.
constexpr double leadInSeconds = 0.25;

// Time for the sound to fade after the last bar, unless the score is cut off. Loops mix that sound into their
// beginning.
constexpr double ringOutSeconds = 4;

// Renders, mixes and masters a score. `loudness` is in LUFS.
Sound RenderScore(const Score& score, double loudness);

}
