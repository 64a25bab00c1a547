#pragma once
#include <optional>
#include <string>
#include <vector>

namespace velmorine::content {

// A chord, written like C, Am7, F#m7b5, Bbmaj9, G7sus4 or D/F#.
struct Chord {
    int root = 0, bass = 0;  // semitones above C
    std::vector<int> tones;  // semitones above the root, the most important ones first
    bool Contains(int pitch) const;
    bool operator==(const Chord&) const = default;
};

std::optional<Chord> ParseChord(std::string_view name);
// Parses a pitch such as "F#" or "bb" and removes it from the start of `text`. Returns its semitones above C.
std::optional<int> ParsePitchClass(std::string_view& text);

// Chooses up to `noteCount` pitches for a chord, around `centrePitch` and close to `previousVoicing`.
std::vector<int> ChooseVoicing(const Chord& chord, size_t noteCount, int centrePitch,
                               const std::vector<int>& previousVoicing);

}
