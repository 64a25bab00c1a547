#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// A group of loads. Destroying it cancels the loads that are still running.
struct CancelLoads {
    void operator()(WWWFileWaiting* loads) const { loads->Cancel(), delete loads; }
};
using LoadGroup = std::unique_ptr<WWWFileWaiting, CancelLoads>;

}
