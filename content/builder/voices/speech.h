#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

struct Speaker {
    double pitch = 62;  // 60 is middle C
    double formantScale = 1, breathiness = 0.15;
    std::vector<double> pitchOffsets;  // semitones above `pitch`, one per syllable; repeated for longer texts
};

struct Syllable {
    std::string sounds;
    double seconds = 0;
};

// Synthesises a voice with formant filters. Throws if a syllable contains an unknown letter.
Sound Speak(const Speaker& speaker, const std::vector<Syllable>& syllables);

}
