#pragma once
#include "../sound/sound.h"
#include "score.h"

namespace velmorine::content {

constexpr double leadIn = 0.25;  // seconds of silence in a song's file before its first beat; a loop has none

constexpr double ringOut = 4;  // and after its last measure

// Plays a score on its instruments and mixes them.
Sound Record(const Score& score, double loudness);

}
