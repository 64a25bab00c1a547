#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Moves an account from another device to this one. The player enters the transfer code and password from the other
// device, and the game restarts with that account. If the server refuses, this device keeps its current account.
host::Routine TransferAccount();

}
