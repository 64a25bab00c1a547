#pragma once

namespace velmorine {

// Limits the frame rate to about 60 fps on any display, because some game rules count frames.
class FrameLimiter {
public:
    explicit FrameLimiter(int refreshRate);
    double BeginFrame();                           // returns the seconds since the last call
    bool SleepBeforeNextFrame(double maxSeconds);  // returns false if the next frame is due

private:
    bool hasVsync_;  // whether vsync delays frames until the next display refresh
    double lastFrame_, nextFrame_;
};

}
