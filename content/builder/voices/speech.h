#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

struct Speaker {
    double pitch = 62;  // 60 is middle C
    double throat = 1, breath = 0.15;
    std::vector<double> tune;  // semitones above that, syllable by syllable
};

struct Syllable {
    std::string sounds;
    double seconds = 0;
};

// A voice out of nothing: what the vocal cords give, shaped by a throat and a mouth that move from sound to sound.
// Throws a letter that it can't speak.
Sound Speak(const Speaker& speaker, const std::vector<Syllable>& words);

}
