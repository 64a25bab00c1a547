#pragma once

namespace velmorine {

// Limits the game to about 60 frames per second on any screen, because some game rules count frames.
class FrameLimiter {
public:
    explicit FrameLimiter(int refreshRate);
    double BeginFrame();                           // returns the seconds since the last call
    bool SleepBeforeNextFrame(double maxSeconds);  // returns false if the next frame is due

private:
    bool hasVsync_;  // whether vsync delays each frame until the screen is refreshed
    double lastFrame_, nextFrame_;
};

}
