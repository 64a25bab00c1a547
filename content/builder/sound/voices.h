#pragma once
#include "sound.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmorine::content {

// Renders notes with an instrument: "81" is a program of the sound font, "kit16:38" is drum 38 of its kit 16, and a
// word is one of the builder's own voices. "81@12" sounds an octave higher. `isMelody` is for parts with one note at a
// time: it adds vibrato to the long notes of instruments such as violins and flutes, and lets the choir start faster.
Sound RenderNotes(const std::string& soundName, std::vector<Note> notes, bool isMelody, double seconds);

// Renders notes with one of the builder's own voices: synthesisers, drums, noise effects or a crowd.
Sound RenderSynthesisedNotes(std::string_view name, const std::vector<Note>& notes, double seconds);
Sound RenderSampledNotes(int program, bool isDrumKit, bool isMelody, const std::vector<Note>& notes, double seconds);

}
