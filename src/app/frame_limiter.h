#pragma once

namespace velmorine {

// Limits the frame rate to about 60 fps on any display, because some code counts frames.
class FrameLimiter {
public:
    explicit FrameLimiter(int refreshRate);
    double BeginFrame();                   // returns the seconds since the previous frame began
    bool SleepIfEarly(double maxSeconds);  // returns false once it is time for the next frame

private:
    bool isLimitedByVsync_;  // whether vsync alone limits the frame rate to about 60 fps or less
    double lastFrameTime_, nextFrameTime_;
};

}
