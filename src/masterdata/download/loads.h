#pragma once
#include "engine_ext/remote/www_file_waiting.h"

#include <memory>

namespace velmorine {

// Destroying a `LoadGroup` cancels all of its loads.
struct CancelLoads {
    void operator()(WWWFileWaiting* loads) const { loads->Cancel(), delete loads; }
};
using LoadGroup = std::unique_ptr<WWWFileWaiting, CancelLoads>;

}
