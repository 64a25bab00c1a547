#pragma once
#include "foundation/event/cancellable_signal.h"

namespace velmorine {

// Signals that keep only the newest task of a name alive. They may be asked on any thread.
struct SingleTaskHelper {
    static CancellableSignal GenerateSignal(const std::string& taskName,
                                            CancellableSignal::BooleanFunction funcAdditional = {});
    static bool Cancel(const std::string& taskName);  // false if there is none
    static void CancelAll();
};

}
