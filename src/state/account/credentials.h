#pragma once
#include "records/entity/account.h"

#include <optional>
#include <vector>

namespace velmorine {

// Stores the credentials of the accounts used on this device. Each account has its own file in a private folder. Files
// are never deleted, because the server may recover an account that it has lost.
struct Credentials {
    static bool Save(const Authentication& account);
    // Returns std::nullopt if there is no stored password, or if it can't be read.
    static std::optional<std::string> LoadPassword(const std::string& accountCode);
    // Returns the account that was saved last. If its file is corrupt, the result still contains the account code.
    static std::optional<Authentication> LoadLatestAccount();
    // Returns all accounts whose passwords are on this device, the last saved one first. Leaves out corrupt files.
    static std::vector<Authentication> LoadAll();
    static std::string GetAccountPath(const std::string& accountCode);  // empty if the path would leave the folder
};

}
