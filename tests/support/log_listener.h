#pragma once
#include "foundation/log.h"

namespace velmorine {

// Collects log messages instead of printing them.
struct LogListener {
    std::string lines;
    LogListener() {
        const std::lock_guard lock(logMutex);  // threads of an earlier test may still be logging
        previousSink_ = std::exchange(logSink, [this](const std::string& line) { lines += line + "\n"; });
    }
    ~LogListener() {
        const std::lock_guard lock(logMutex);
        logSink = std::move(previousSink_);
    }

private:
    std::function<void(const std::string&)> previousSink_;
};

}
