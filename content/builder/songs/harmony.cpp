/*
 * Turns chord names into pitch classes and chooses the actual pitches to play. ParseChord uses
 * ParsePitchClass to take the root off the name, and again for a bass after a slash, then looks up
 * the rest in a table of tones. ChooseVoicing takes tones from the front of that list, so the
 * order in each table row decides which ones are dropped.
 */
#include "harmony.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <map>

namespace velmorine::content {

std::optional<int> ParsePitchClass(std::string_view& text) {
    if (text.empty()) return {};
    // The position in the string is the number of semitones: d is at 2, f at 5. The spaces stand
    // for the black keys, so a space in the input would match and has to be rejected.
    const size_t semitones = std::string_view("c d ef g a b").find(char(std::tolower(text[0])));
    if (text[0] == ' ' || semitones == std::string_view::npos) return {};
    int pitchClass = int(semitones);
    text.remove_prefix(1);
    for (; !text.empty() && (text[0] == '#' || text[0] == 'b'); text.remove_prefix(1))
        pitchClass += text[0] == '#' ? 1 : -1;
    // Adding 12 first keeps "cb" from becoming negative: -1 turns into 11.
    return (pitchClass + 12) % 12;
}

std::optional<Chord> ParseChord(std::string_view name) {
    static const std::map<std::string_view, std::vector<int>> tonesByType = {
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
    const auto root = ParsePitchClass(name);
    if (!root) return {};
    chord.root = chord.bass = *root;
    if (const size_t slash = name.find('/'); slash != std::string_view::npos) {
        std::string_view bass = name.substr(slash + 1);
        const auto pitch = ParsePitchClass(bass);
        // Nothing may follow the bass. "D/F#" gives root 2, bass 6 and an empty type, which is
        // major, but "C6/9" is rejected.
        if (!pitch || !bass.empty()) return {};
        chord.bass = *pitch;
        name = name.substr(0, slash);
    }
    const auto chordType = tonesByType.find(name);
    if (chordType == tonesByType.end()) return {};
    chord.tones = chordType->second;
    return chord;
}

bool Chord::Contains(int pitch) const {
    // A remainder of 0 also works for pitches below the root. The bass of a slash chord doesn't
    // count unless it is one of the tones.
    return std::ranges::any_of(tones, [&](int tone) { return (pitch - root - tone) % 12 == 0; });
}

// Penalties for choosing a voicing. For comparison, moving one note by a semitone costs 1.
constexpr double clashCost = 50;                             // for each pair of notes a semitone apart
constexpr double distanceCost = 0.6, startDistanceCost = 2;  // distance from `centrePitch`; the first chord adds both

std::vector<int> ChooseVoicing(const Chord& chord, size_t noteCount, int centrePitch,
                               const std::vector<int>& previousVoicing) {
    std::vector<int> pitchClasses;
    for (size_t i = 0; i < std::min(noteCount, chord.tones.size()); i++)
        pitchClasses.push_back((chord.root + chord.tones[i]) % 12);
    std::vector<int> bestVoicing;
    double bestCost = 1e9;
    // Tries each chord tone in this range as the lowest note and stacks the next chord tones above
    // it without gaps.
    for (int lowestPitch = centrePitch - 13; lowestPitch <= centrePitch; lowestPitch++) {
        if (!std::ranges::count(pitchClasses, (lowestPitch + 12) % 12)) continue;
        std::vector<int> voicing;
        // The limit of two octaves means that a triad gives at most six notes.
        for (int pitch = lowestPitch; voicing.size() < noteCount && pitch < lowestPitch + 24; pitch++)
            if (std::ranges::count(pitchClasses, pitch % 12)) voicing.push_back(pitch);
        double cost = 0, meanPitch = 0;
        for (size_t i = 0; i < voicing.size(); i++) {
            meanPitch += double(voicing[i]) / double(voicing.size());
            if (i < previousVoicing.size()) cost += std::abs(voicing[i] - previousVoicing[i]);
            // Five notes of Cmaj7 avoid this cost only when C is the lowest, because B and C are
            // then at opposite ends.
            if (i > 0 && voicing[i] - voicing[i - 1] == 1) cost += clashCost;
        }
        const double distance = std::abs(meanPitch - centrePitch);
        // The first chord pays 2.6 per semitone from the centre. Later ones pay 0.6, so they can
        // follow the previous chord but don't drift away.
        cost += distanceCost * distance + (previousVoicing.empty() ? startDistanceCost * distance : 0);
        if (cost < bestCost) bestCost = cost, bestVoicing = std::move(voicing);
    }
    return bestVoicing;
}

}
