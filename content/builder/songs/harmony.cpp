#include "harmony.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <map>

namespace velmorine::content {

std::optional<int> ReadPitchClass(std::string_view& text) {
    if (text.empty()) return {};
    const size_t letter = std::string_view("c d ef g a b").find(char(std::tolower(text[0])));
    if (text[0] == ' ' || letter == std::string_view::npos) return {};
    int pitch = int(letter);
    text.remove_prefix(1);
    for (; !text.empty() && (text[0] == '#' || text[0] == 'b'); text.remove_prefix(1)) pitch += text[0] == '#' ? 1 : -1;
    return (pitch + 12) % 12;
}

std::optional<Chord> ReadChord(std::string_view sign) {
    static const std::map<std::string_view, std::vector<int>> kinds = {
        {"", {4, 0, 7}},
        {"m", {3, 0, 7}},
        {"5", {0, 7}},
        {"7", {4, 10, 0, 7}},
        {"m7", {3, 10, 0, 7}},
        {"maj7", {4, 11, 7, 2, 0}},
        {"6", {4, 9, 0, 7}},
        {"m6", {3, 9, 0, 7}},
        {"9", {4, 10, 2, 7, 0}},
        {"m9", {3, 10, 2, 7, 0}},
        {"maj9", {4, 11, 2, 7, 0}},
        {"add9", {4, 2, 0, 7}},
        {"madd9", {3, 2, 0, 7}},
        {"sus4", {5, 0, 7}},
        {"sus2", {2, 0, 7}},
        {"7sus4", {5, 10, 0, 7}},
        {"9sus4", {5, 10, 2, 7, 0}},
        {"13", {4, 10, 9, 0, 7}},
        {"dim", {3, 6, 0}},
        {"dim7", {3, 9, 6, 0}},
        {"m7b5", {3, 10, 6, 0}},
        {"aug", {4, 8, 0}},
        {"7b9", {4, 10, 1, 7, 0}},
        {"7#9", {4, 10, 3, 7, 0}},
    };
    Chord chord;
    const auto root = ReadPitchClass(sign);
    if (!root) return {};
    chord.root = chord.bass = *root;
    if (const size_t slash = sign.find('/'); slash != std::string_view::npos) {
        std::string_view bass = sign.substr(slash + 1);
        const auto pitch = ReadPitchClass(bass);
        if (!pitch || !bass.empty()) return {};
        chord.bass = *pitch;
        sign = sign.substr(0, slash);
    }
    const auto kind = kinds.find(sign);
    if (kind == kinds.end()) return {};
    chord.tones = kind->second;
    return chord;
}

bool Chord::Has(int pitch) const {
    return std::ranges::any_of(tones, [&](int tone) { return (pitch - root - tone) % 12 == 0; });
}

std::vector<int> Voice(const Chord& chord, size_t notes, int around, const std::vector<int>& before) {
    std::vector<int> classes;
    for (size_t i = 0; i < std::min(notes, chord.tones.size()); i++)
        classes.push_back((chord.root + chord.tones[i]) % 12);
    std::vector<int> best;
    double bestCost = 1e9;
    for (int lowest = around - 13; lowest <= around; lowest++) {
        if (!std::ranges::count(classes, (lowest + 12) % 12)) continue;
        std::vector<int> voicing;
        for (int pitch = lowest; voicing.size() < notes && pitch < lowest + 24; pitch++)
            if (std::ranges::count(classes, pitch % 12)) voicing.push_back(pitch);
        double cost = 0, middle = 0;
        for (size_t i = 0; i < voicing.size(); i++) {
            middle += double(voicing[i]) / double(voicing.size());
            if (i < before.size()) cost += std::abs(voicing[i] - before[i]);
            if (i > 0 && voicing[i] - voicing[i - 1] == 1) cost += 50;  // adjacent semitones clash
        }
        cost += 0.6 * std::abs(middle - around) + (before.empty() ? 2 * std::abs(middle - around) : 0);
        if (cost < bestCost) bestCost = cost, best = std::move(voicing);
    }
    return best;
}

}
