#pragma once
#include "foundation/event/cancellable_signal.h"

namespace velmorine {

// Creates signals for named tasks. Each new signal cancels the previous one with the same name. Thread-safe.
struct SingleTaskHelper {
    static CancellableSignal GenerateSignal(const std::string& taskName,
                                            CancellableSignal::BooleanFunction funcAdditional = {});
    static bool Cancel(const std::string& taskName);  // also returns true if the task has already finished
    static void CancelAll();
};

}
