#pragma once
#include "host/task/routine.h"

#include <string>

namespace velmorine {

// The account that this device keeps. Its password lies in a folder that nobody else can read.
std::string AccountCode();  // empty: there is none yet
inline bool IsAccountExists() { return !AccountCode().empty(); }

// Signs the player in, the first time with a new account. False if the server does not let him in, or does not answer.
host::Async<bool> SignIn();
host::Routine RenewToken();  // ahead of all that waits for the server

}
