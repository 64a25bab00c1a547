#pragma once
#include "host/task/routine.h"

namespace velmorine {

// What may keep a player out before he has seen anything: he is told why. False: the game ends, or starts anew.
struct TitleGates {
    static host::Async<bool> CheckPermission();  // closed for good: what was paid for is given back
    static host::Async<bool> CheckNetwork();     // nothing can be saved, or the server is not there for him
};

}
