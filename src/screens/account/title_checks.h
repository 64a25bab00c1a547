#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Checks that must pass before the title screen continues. If one fails, it shows the reason, returns false, and the
// game quits or restarts.
struct TitleChecks {
    static host::Async<bool> CheckPermission();  // fails if the server names a refund page
    static host::Async<bool> CheckNetwork();     // fails if the server can't be used, or no data can be saved
};

}
