#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// What charts use of a Standard MIDI file, all tracks together. Ticks count from its start.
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
    std::map<int, int> tempos;            // by tick: microseconds of a beat
    std::map<int, Signature> signatures;  // by tick
    std::vector<std::string> texts;

    std::string Read(std::string_view bytes);  // returns what is wrong with them, or nothing
};

}
