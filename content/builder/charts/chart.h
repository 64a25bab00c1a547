#pragma once
#include "../songs/score.h"

#include <string>
#include <vector>

namespace velmorine::content {

constexpr int easyLayout = 104;

struct Difficulty {
    const char* name;
    int layout, laneCount;
    int gridSteps;                // notes start on a grid of this many sixteenths
    double gapAtStart, gapAtEnd;  // usual minimum gap between notes in seconds, at the start and end of the song
    double partGap;               // usual minimum gap between notes of different parts in seconds; less in choruses
    double minTapInterval;        // minimum gap between two taps of the same hand in seconds
    double minHoldSeconds;        // shorter melody notes become taps; slurred notes count as one
    double twoHandTapsStart;      // fraction of the song after which both hands may tap at once
    double maxUniformRunSeconds;  // rough limit for runs of evenly spaced notes, in seconds
    bool isHard;                  // adds accents to choruses, and applies rules for dense charts
};

constexpr Difficulty difficulties[] = {
    {"4", easyLayout, 4, 4, 0.85, 0.42, 0.85, 0.42, 1.0, 0.6, 1e9, false},
    {"7", 107, 7, 2, 0.42, 0.2, 0.42, 0.2, 0.8, 0.35, 3.5, false},
    {"13", 113, 13, 1, 0.1, 0.1, 0.1, 0.17, 0.6, 0.2, 5, true},
};

// A tap with one point, or a long note with several.
struct Touch {
    struct Point {
        int tick, lane;
    };
    int hand = 0;  // 0: left, 1: right
    std::vector<Point> points;
};

// Creates a chart's notes from the parts named in `Section::taps`.
std::vector<Touch> ArrangeChart(const Score& score, const Difficulty& difficulty);

// Returns the chart as a MIDI file.
std::string WriteChart(const Score& score, const std::vector<Touch>& touches, const Difficulty& difficulty,
                       const std::string& musicFileName);

}
