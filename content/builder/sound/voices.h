#pragma once
#include "sound.h"

#include <string_view>

namespace velmorine::content {

// Instruments of the builder's own, by name: pads, plucks, a lead, basses, and the drums of a drum machine.
bool HasVoice(std::string_view name);
Sound PlayVoice(std::string_view name, const std::vector<Note>& notes, double seconds);

// The instruments of the sound font: program 0 to 127, or the drum kit of that number. `sings` lets long notes swell
// and tremble, for one voice at a time.
Sound PlaySampled(int program, bool drums, bool sings, const std::vector<Note>& notes, double seconds);

}
