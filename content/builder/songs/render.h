#pragma once
#include "../sound/sound.h"
#include "score.h"

namespace velmorine::content {

// Seconds of silence before the first beat. Loops and scores that are cut off have none.
constexpr double leadInSeconds = 0.25;

// Seconds in which the sound fades after the last bar. Loops mix this fading sound into their beginning, and scores
// that are cut off leave it out.
constexpr double ringOutSeconds = 4;

// Renders, mixes and masters a score. `loudness` is in LUFS.
Sound RenderScore(const Score& score, double loudness);

}
