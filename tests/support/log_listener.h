#pragma once
#include "foundation/log.h"

namespace velmorine {

// Keeps the log's lines instead of printing them.
struct LogListener {
    std::string lines;
    LogListener() {
        logSink = [this](const std::string& line) { lines += line + "\n"; };
    }
    ~LogListener() { logSink = before_; }

private:
    std::function<void(const std::string&)> before_ = logSink;
};

}
