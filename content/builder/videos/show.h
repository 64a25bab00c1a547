#pragma once
#include "../songs/score.h"
#include "canvas.h"

#include <optional>
#include <random>

namespace velmorine::content {

struct Singer {
    Sprite listens, sings;
    Light color;
};

// What a song is like at a moment, as who moves to it feels it.
struct Mood {
    double seconds = 0, beat = 0;  // beats since the first one
    double energy = 0;             // from a quiet verse, 0, to a chorus, 1
    double kick = 0;               // 1 as the drum strikes, then less and less
    bool isSung = false;
    int bar = 0;
};

// A stage on which a song is sung: lights, a wall of lamps, the singers and the audience, moment by moment.
class Show {
public:
    enum class Wall { Waves, Lanterns, Stars };

    Show(const Score& score, Wall wall, Light first, Light second, std::vector<Singer> singers, Sprite crowd);
    void Draw(Canvas& canvas, double seconds);
    double seconds() const { return length_; }

private:
    struct Shot {
        std::vector<size_t> singers;
        // In sizes of the picture: where they stand, how tall who stands in the middle is, and how much the others grow
        // with their way from it.
        double middle = 0.5, apart = 0, height = 0.62, grows = 0.8;
        double drift = 0;       // how the camera moves
        bool isMiddle = false;  // there is nobody else, and no play
    };
    Mood At(double seconds) const;
    Shot ShotOf(const Mood& now) const;
    void DrawWall(const Mood& now, const Shot& shot);
    void DrawSteps(Canvas& canvas, Spot top, double wide, Light lamps) const;
    void DrawSingers(Canvas& canvas, const Mood& now, const Shot& shot) const;
    void DrawHall(Canvas& canvas, const Mood& now) const;

    Wall wall_;
    Light first_, second_;
    std::vector<Singer> singers_;
    Sprite crowd_;
    double length_ = 0;
    std::vector<double> beats_, kicks_;            // when they come, in seconds
    std::vector<std::pair<double, double>> sung_;  // from when until when
    std::vector<double> energies_;                 // of each measure
    std::vector<int> shotOfBar_;
    Canvas lights_{0, 0};  // all that is soft, and so need not be large
};

}
