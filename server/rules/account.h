#pragma once
#include "records/entity/account.h"
#include "rules.h"

namespace velmorine::server {

constexpr Shelf<UserDevice> devices{"device"};

// Returns the account with these credentials. Rejects wrong ones, and those of the old device once the account has been
// transferred to a new one.
Store::Account Authenticate(RequestContext& context, const std::string& userId, const std::string& password);

// Completes an account transfer when the new device first uses its password. Rejects the request unless
// `passwordDigest` is the digest of that password.
void CompleteTransfer(RequestContext& context, const std::string& passwordDigest);

void IssueToken(RequestContext& context);  // generates an access token and pushes it to the game

}
