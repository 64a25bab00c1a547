#pragma once
#include "records/entity/account.h"
#include "rules.h"

// Signing in, and moving an account to another device.
namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// Returns the account with these credentials. Rejects a wrong password, and devices that the account has left.
Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password);

// Completes the move to a new device, when it first signs in with the password it was given. `passwordDigest` is the
// digest of that password; any other is rejected.
void CompleteTransfer(RequestContext& context, const std::string& passwordDigest);

void IssueToken(RequestContext& context);  // issues a new access token and pushes it to the game

}
