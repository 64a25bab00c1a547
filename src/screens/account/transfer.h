#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Brings an account here from another device, with the code and the password that were given there. The game starts
// anew with it; whatever goes wrong leaves all as it was.
host::Routine BringAccount();

}
