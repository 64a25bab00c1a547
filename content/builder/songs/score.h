#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine::content {

constexpr int ticksPerStep = 120;  // a step is a sixteenth, a beat has 4, a measure 16
constexpr int ticksPerBar = 16 * ticksPerStep;

struct ScoreNote {
    int at = 0, length = 0;  // ticks
    int pitch = 0;
    double velocity = 0;
    bool accent = false, joined = false;  // joined: sung on from the note before it
};

struct Part {
    enum Kind { Melody, Chords, Bass, Drum } kind;
    std::string name;
    std::vector<std::string> sounds;  // played together
    // How it sits in the mix; the loudness is that of the part while it plays, in decibels beside the lead's.
    double level = 0, pan = 0, room = 0.15, echo = 0, duck = 0, low = 0, high = 0;
    double around = 60, notes = 4;  // Chords: the middle of its range, and how many notes it takes
    bool open = false;              // Chords: spread over more than an octave
    std::vector<ScoreNote> played;
};

Part ReadPart(const std::vector<std::string>& words);  // "melody", "lead", "80+saws", then options with their values

struct Section {
    std::string name;
    int at = 0, bars = 0;
    std::string taps;  // what the player follows
};

struct Tempo {
    int at;
    double beatsPerMinute;
};

struct Score {
    std::vector<Tempo> tempos;
    std::vector<Part> parts;
    std::vector<Section> sections;
    int length = 0;      // ticks
    bool loops = false;  // its end leads into its beginning
    bool cut = false;    // it ends with its last measure, since something else follows at once

    double ToSeconds(double tick) const;
    const Part* Find(const std::string& part) const;
};

// Reads a score; `read` gives the text of another one by its name, for sections that it borrows. Throws with the line.
Score ReadScore(const std::string& text, const std::function<std::string(const std::string& name)>& read);

}
