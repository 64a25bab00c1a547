#pragma once
#include <optional>
#include <string>
#include <vector>

namespace velmorine::content {

// A chord by its sign: C, Am7, F#m7b5, Bbmaj9, G7sus4, D/F#.
struct Chord {
    int root = 0, bass = 0;  // 0 is C
    std::vector<int> tones;  // above the root, the most telling first: third, seventh, ninth, root, fifth
    bool Has(int pitch) const;
    bool operator==(const Chord&) const = default;
};

std::optional<Chord> ReadChord(std::string_view sign);
std::optional<int> ReadPitchClass(std::string_view& text);  // takes "F#" or "bb" off the front

// The notes of a chord, close to where the fingers were before.
std::vector<int> Voice(const Chord& chord, size_t notes, int around, const std::vector<int>& before);

}
