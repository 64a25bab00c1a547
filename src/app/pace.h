#pragma once

namespace velmorine {

// Limits the game to about 60 frames per second on any screen, because some game rules count frames.
class Pace {
public:
    explicit Pace(int refreshRate);
    double Passed();          // seconds since the last call
    bool Rests(double step);  // sleeps for up to `step` seconds; false if the next frame is due

private:
    bool screenWaits_;  // whether vsync delays each frame until the screen is refreshed
    double last_, next_;
};

}
