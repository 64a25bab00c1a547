#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// The parts of a Standard MIDI file that charts use, with all tracks merged. Ticks are counted from the start.
struct MidiFile {
    struct Note {
        int tick, duration;
        uint8_t channel, key, velocity;
    };
    struct Signature {
        int numerator, denominator;
    };
    int ticksPerBeat = 0, length = 0;
    std::vector<Note> notes;
    std::map<int, int> tempos;            // keyed by tick; in microseconds per beat
    std::map<int, Signature> signatures;  // keyed by tick
    std::vector<std::string> texts;

    std::string Read(std::string_view bytes);  // returns an error description, or an empty string
};

}
