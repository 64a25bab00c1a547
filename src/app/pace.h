#pragma once

namespace velmorine {

// Keeps the frames apart: about 60 a second on any screen, since some rules of the game count frames.
class Pace {
public:
    explicit Pace(int refreshRate);
    double Passed();          // seconds since the last call
    bool Rests(double step);  // true while the next frame has time, so many seconds at a time

private:
    bool screenWaits_;  // showing a frame takes as long as it should by itself
    double last_, next_;
};

}
