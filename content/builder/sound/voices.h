#pragma once
#include "sound.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmorine::content {

// Plays notes on a sound: "81" is a program of the sound font, "kit16:38" the drum 38 of its kit 16, a word one of the
// builder's own voices; "81@12" sounds an octave higher. `sings` lets long notes swell and tremble, for one voice at a
// time.
Sound Play(const std::string& sound, std::vector<Note> notes, bool sings, double seconds);

// Pads, plucks, a lead, basses, the drums of a drum machine, wind and people.
Sound PlayVoice(std::string_view name, const std::vector<Note>& notes, double seconds);
Sound PlaySampled(int program, bool drums, bool sings, const std::vector<Note>& notes, double seconds);

}
