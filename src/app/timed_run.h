#pragma once
#include "app/options.h"
#include "host/time/clock.h"
#include "shell/showcase.h"

namespace velmorine {

// Limits how long the game runs. If the options name a popup or screen, the time starts when it appears.
class TimedRun {
public:
    explicit TimedRun(const Options& options) : options_(options) { Showcase::hasLoadFailed = false; }
    bool CheckIfOver();
    // Whether the requested popup or screen is visible and fully loaded. Always true if none was requested.
    bool IsTargetVisible() const;
    bool IsLastFrame() const { return isLastFrame_; }  // whether the next frame is the last
    const std::string& error() const { return error_; }

    // Maximum seconds to wait for the requested popup or screen to appear. Only applies if the running time is limited.
    static inline double openTimeout = 180;

private:
    const Options& options_;
    const double startTime_ = host::Clock::realTime;
    double targetVisibleSince_ = host::Clock::now;
    bool hasTargetAppeared_ = false, isLastFrame_ = false;
    std::string error_;  // why the run failed; empty if it didn't
};

}
