#pragma once
#include "../songs/score.h"
#include "canvas.h"

#include <optional>
#include <random>

namespace velmorine::content {

struct Singer {
    Sprite listeningSprite, singingSprite;
    Light color;
};

// The state of the music at a given moment.
struct MusicState {
    double seconds = 0, beat = 0;  // `beat` counts from the first beat
    double energy = 0;             // 0 to 1; highest in choruses
    double kickLevel = 0;          // 1 at each bass drum hit, then fades
    bool hasVocals = false;
    int bar = 0;
};

// Draws a stage show for a song: lights, an LED wall, the singers and the audience.
class StageShow {
public:
    enum class WallPattern { Waves, Lanterns, Stars };

    StageShow(const Score& score, WallPattern wallPattern, Light firstLight, Light secondLight,
              std::vector<Singer> singers, Sprite crowd);
    void Draw(Canvas& canvas, double seconds);
    double totalSeconds() const { return totalSeconds_; }

private:
    struct Shot {
        std::vector<size_t> singerIndices;
        // Relative to the size of the frame: the centre of the group, the distance between singers, and the height of a
        // singer in the middle. Singers are taller the further they are from the middle, by `heightGrowth` times the
        // distance.
        double centre = 0.5, spacing = 0, height = 0.62, heightGrowth = 0.8;
        double drift = 0;     // camera movement
        bool isSolo = false;  // whether the video has only one singer
    };
    MusicState MusicAt(double seconds) const;
    Shot ChooseShot(const MusicState& music) const;
    void DrawWall(const MusicState& music, const Shot& shot);
    void DrawStairs(Canvas& canvas, Point top, double width, Light lampColor) const;
    void DrawSingers(Canvas& canvas, const MusicState& music, const Shot& shot) const;
    void DrawAudience(Canvas& canvas, const MusicState& music) const;

    WallPattern wallPattern_;
    Light firstLight_, secondLight_;
    std::vector<Singer> singers_;
    Sprite crowd_;
    double totalSeconds_ = 0;
    std::vector<double> beatTimes_, kickTimes_;         // times in seconds
    std::vector<std::pair<double, double>> sungNotes_;  // when mouths open and close for each sung note
    std::vector<double> barEnergies_;                   // energy of each bar
    std::vector<int> barShots_;
    Canvas background_{0, 0};  // the LED wall and the ceiling lamps, at half the resolution
};

}
