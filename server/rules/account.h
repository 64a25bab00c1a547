#pragma once
#include "records/entity/account.h"
#include "rules.h"

// Signing in, and moving an account to another device.
namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// Returns the account with these credentials. Rejects wrong passwords, and devices from which the account was
// transferred.
Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password);

// Completes the transfer to a new device, which happens when that device first signs in. `passwordDigest` is the digest
// of the password that it was given; any other is rejected.
void CompleteTransfer(RequestContext& context, const std::string& passwordDigest);

void IssueToken(RequestContext& context);  // issues a new access token and pushes it to the game

}
