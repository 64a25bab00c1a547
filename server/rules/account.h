#pragma once
#include "records/entity/account.h"
#include "rules.h"

// Who signs in with what, here and on the next device.
namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// The account with that password. Refuses another one, and a device that the account has left.
Store::Account Known(Visit& visit, const std::string& userId, const std::string& password);

// The first time that a password shows up which was given to a new device, the account moves there.
void Arrive(Visit& visit, const std::string& secret);

void GiveToken(Visit& visit);  // what the game shows from now on, in place of the last one

}
