#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Checks of the title screen. A failed check shows the reason, quits or restarts the game, and returns false.
struct TitleChecks {
    static host::Async<bool> CheckPermission();  // fails if the server's manifest contains a refund page
    static host::Async<bool> CheckNetwork();     // fails if the server can't be used or the data folder isn't writable
};

}
