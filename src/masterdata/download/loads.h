#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// Loads that are broken off when nobody waits for them any more.
struct BreakOff {
    void operator()(WWWFileWaiting* loads) const { loads->Cancel(), delete loads; }
};
using Loads = std::unique_ptr<WWWFileWaiting, BreakOff>;

}
