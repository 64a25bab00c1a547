#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// Destroying a `Loads` object cancels all of its loads.
struct CancelLoads {
    void operator()(WWWFileWaiting* loads) const { loads->Cancel(), delete loads; }
};
using Loads = std::unique_ptr<WWWFileWaiting, CancelLoads>;

}
