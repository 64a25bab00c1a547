#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine::content {

constexpr int ticksPerStep = 120;  // a step is a sixteenth: 4 per beat, 16 per bar
constexpr int ticksPerBar = 16 * ticksPerStep;

struct ScoreNote {
    int tick = 0, length = 0;
    int pitch = 0;
    double velocity = 0;
    bool isAccent = false, isSlurred = false;  // `isSlurred`: slurred to the previous note
};

struct Part {
    enum Kind { Melody, Chords, Bass, Drum } kind;
    std::string name;
    std::vector<std::string> sounds;  // instruments that play the part together
    // Mix settings. `level` is in decibels relative to the lead vocals. content/README.md describes the others.
    double level = 0, pan = 0, room = 0.15, echo = 0, duck = 0, lowCut = 0, highCut = 0;
    double chordCentre = 60, chordSize = 4;  // for chords: central pitch, number of notes
    bool isOpen = false;                     // for chords: plays the second-highest note an octave lower
    std::vector<ScoreNote> notes;
};

Part ParsePart(const std::vector<std::string>& words);  // "melody", "lead", "80+saws", then options

struct Section {
    std::string name;
    int tick = 0, bars = 0;
    std::string taps;  // names of the parts that the player taps along to
};

struct Tempo {
    int tick;
    double beatsPerMinute;
};

struct Score {
    std::vector<Tempo> tempos;
    std::vector<Part> parts;
    std::vector<Section> sections;
    int length = 0;  // ticks
    bool isLoop = false;
    bool isCutOff = false;  // ends abruptly after the last bar, because something else follows

    double ToSeconds(double tick) const;
    const Part* FindPart(const std::string& partName) const;
};

// Parses a score. `readScoreText` loads the text of other scores, for borrowed sections. Throws if the score has
// errors.
Score ReadScore(const std::string& text, const std::function<std::string(const std::string& name)>& readScoreText);

}
