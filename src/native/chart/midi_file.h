#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

// The parts of a MIDI file that charts need. All tracks are merged, and times are in ticks since the start.
struct MidiFile {
    struct Note {
        int tick, duration;
        uint8_t channel, key, velocity;
    };
    struct TimeSignature {
        int numerator, denominator;
    };
    int ticksPerBeat = 0, length = 0;
    std::vector<Note> notes;
    std::map<int, int> tempos;                    // the tick of each tempo change, and its microseconds per beat
    std::map<int, TimeSignature> timeSignatures;  // the tick of each change, and the new time signature
    std::vector<std::string> texts;

    // Reads a MIDI file; returns an error message, or an empty string on success.
    std::string Read(std::string_view bytes);
};

}
