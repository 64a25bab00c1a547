#pragma once
#include "app/options.h"
#include "host/time/clock.h"
#include "shell/showcase.h"

namespace velmorine {

// Limits how long the game runs. If the options name a popup or screen, the time starts when it appears, so that slow
// machines don't matter.
class TimedRun {
public:
    explicit TimedRun(const Options& options) : options_(options) { Showcase::isBroken = false; }
    bool IsOver();                                     // call before each frame
    bool IsTargetVisible() const;                      // whether the popup or screen is visible; true if none is named
    bool IsLastFrame() const { return isLastFrame_; }  // whether the next frame is the last
    const std::string& fault() const { return fault_; }

    static inline double openTimeout = 180;  // seconds for the popup or screen to appear; only checked with --seconds

private:
    const Options& options_;
    const double start_ = host::Clock::real;
    double visibleSince_ = host::Clock::now;  // when the popup or screen appeared
    bool hasAppeared_ = false, isLastFrame_ = false;
    std::string fault_;  // error message if the popup or screen never appeared
};

}
