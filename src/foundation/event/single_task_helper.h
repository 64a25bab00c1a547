#pragma once
#include "foundation/event/cancellable_signal.h"

namespace velmorine {

// Creates signals that cancel all but the newest task of the same name. Thread-safe.
struct SingleTaskHelper {
    static CancellableSignal GenerateSignal(const std::string& taskName,
                                            CancellableSignal::BooleanFunction funcAdditional = {});
    static bool Cancel(const std::string& taskName);  // false if the name is unknown
    static void CancelAll();
};

}
