#pragma once
#include "records/entity/account.h"
#include "rules.h"

namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// Returns the account with these credentials. Rejects wrong passwords, and devices whose account has moved to another
// device.
Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password);

// Completes a transfer when the new device first signs in. Rejects the request unless `passwordDigest` is the digest of
// the password that this device received.
void CompleteTransfer(RequestContext& context, const std::string& passwordDigest);

void IssueToken(RequestContext& context);  // also pushes the new access token to the game

}
