#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// `Loads` is a group of loads that are cancelled when it is destroyed.
struct BreakOff {
    void operator()(WWWFileWaiting* loads) const { loads->Cancel(), delete loads; }
};
using Loads = std::unique_ptr<WWWFileWaiting, BreakOff>;

}
