#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

struct Speaker {
    double pitch = 62;  // 60 is middle C
    double throat = 1, breath = 0.15;
    std::vector<double> tune;  // semitones above `pitch` for each syllable, repeated
};

struct Syllable {
    std::string sounds;
    double seconds = 0;
};

// Synthesises a voice: the sound of the vocal cords, shaped by a moving throat and mouth. Throws if a
// letter is unknown.
Sound Speak(const Speaker& speaker, const std::vector<Syllable>& syllables);

}
