#pragma once
#include "records/entity/account.h"
#include "rules.h"

namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// Returns the account with these credentials. Rejects the request if they are wrong, or if they belong to a device from
// which the account has been transferred.
Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password);

// Completes an account transfer when the new device first uses its password. Rejects the request unless
// `devicePasswordDigest` is the digest of that password.
void CompleteTransfer(RequestContext& context, const std::string& devicePasswordDigest);

void IssueToken(RequestContext& context);  // generates an access token and pushes it to the game

}
