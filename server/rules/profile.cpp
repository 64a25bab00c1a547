#include "network/command/account.h"
#include "rules.h"

// The profile. Nothing of it is built yet: there is nothing to see, and what would change something
// is refused.
namespace velmorine::server {

void AddProfile(Rules& rules) { rules.Nothing(AccountCommand::getBuyProfileImage); }

}
