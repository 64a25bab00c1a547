#pragma once
#include "foundation/event/cancellable_signal.h"

namespace velmorine {

// Ensures that only the newest task with a given name continues: creating a signal cancels the previous one with that
// name. Thread-safe.
struct SingleTaskHelper {
    static CancellableSignal GenerateSignal(const std::string& taskName,
                                            CancellableSignal::BooleanFunction funcAdditional = {});
    static bool Cancel(const std::string& taskName);  // also returns true if the task has already finished
    static void CancelAll();
};

}
