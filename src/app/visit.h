#pragma once
#include "app/options.h"
#include "host/time/clock.h"
#include "shell/showcase.h"

namespace velmorine {

// How long the game is to run: some seconds. Where it opens a popup or screen at once, they count from when that is
// there, however long a busy machine takes for it.
class Visit {
public:
    explicit Visit(const Options& options) : options_(options) { Showcase::isBroken = false; }
    bool IsOver();                                     // asked before each frame
    bool IsThere() const;                              // what is to be looked at
    bool IsLastFrame() const { return isLastFrame_; }  // the one that comes
    const std::string& fault() const { return fault_; }

    static inline double patience = 180;  // seconds for something to come

private:
    const Options& options_;
    const double start_ = host::Clock::real;
    double since_ = host::Clock::now;  // when it has come
    bool hasCome_ = false, isLastFrame_ = false;
    std::string fault_;  // what has never come
};

}
