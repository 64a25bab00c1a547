#pragma once
#include "host/task/routine.h"

namespace velmorine {

// Transfers an account from another device to this one, with the code and password that were issued there. The game
// then restarts with that account. If the transfer fails, this device keeps its current account.
host::Routine TransferAccount();

}
