#pragma once
#include "../songs/score.h"

#include <string>
#include <vector>

namespace velmorine::content {

struct Difficulty {
    const char* name;
    int layout, lanes;
    int grid;                     // steps: notes stand on quarters, eighths or sixteenths
    double gapAtStart, gapAtEnd;  // seconds between two notes, at the least
    double fill;                  // seconds that a note of the band keeps away from the melody
    double again;                 // seconds until a hand can strike anew
    double hold;                  // seconds that a note must sound to be held
    double doublesFrom;           // the part of the song after which both hands strike at once
    double even;                  // seconds that even steps may go on before the tune's own come in
    bool grooves;                 // whether the rhythm of the band counts too
};

constexpr Difficulty difficulties[] = {
    {"4", 104, 4, 4, 0.85, 0.42, 0.85, 0.42, 1.0, 0.6, 1e9, false},
    {"7", 107, 7, 2, 0.42, 0.2, 0.42, 0.2, 0.8, 0.35, 3.5, false},
    {"13", 113, 13, 1, 0.1, 0.1, 0.1, 0.17, 0.6, 0.2, 5, true},
};

// One touch: a tap, or a finger that stays down along a way.
struct Touch {
    struct Point {
        int at, lane;  // ticks of the score
    };
    int hand = 0;  // 0 left, 1 right
    std::vector<Point> way;
};

// What the player plays: the rhythm of the melody, lanes that rise and fall with it, and the band in its rests.
std::vector<Touch> Arrange(const Score& score, const Difficulty& difficulty);

// The chart as a file. `sound` names the music.
std::string WriteChart(const Score& score, const std::vector<Touch>& touches, const Difficulty& difficulty,
                       const std::string& sound);

}
