#pragma once
#include "foundation/event/cancellable_signal.h"

namespace velmorine {

// Keeps only the newest task of each name running: generating a signal cancels the previous one. Thread-safe.
struct SingleTaskHelper {
    static CancellableSignal GenerateSignal(const std::string& taskName,
                                            CancellableSignal::BooleanFunction funcAdditional = {});
    static bool Cancel(const std::string& taskName);  // false if the name is unknown
    static void CancelAll();
};

}
