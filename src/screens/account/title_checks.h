#pragma once
#include "host/task/routine.h"

namespace velmorine {

// The title screen runs these checks before the player can sign in. A failed check tells the player why, quits or
// restarts the game, and returns false.
struct TitleChecks {
    static host::Async<bool> CheckPermission();  // fails if players should go to a refund page instead
    static host::Async<bool> CheckNetwork();     // fails if the server can't be used or the data folder isn't writable
};

}
