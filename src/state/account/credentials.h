#pragma once
#include "records/entity/account.h"

#include <optional>

namespace velmorine {

// Account credentials stored on this device. Each account used here has its own file, in a folder that other users
// can't read. Files are never deleted, because a server that has lost an account may recover it.
struct Credentials {
    static bool Save(const Authentication& account);
    // Returns std::nullopt if no password is stored, or if it can't be read.
    static std::optional<std::string> LoadPassword(const std::string& accountId);
    // Returns the account that was stored last. If its file is damaged, the result contains at least the account's id.
    static std::optional<Authentication> LoadLatestAccount();
    static std::string GetAccountFile(const std::string& accountId);  // empty if the id would lead outside the folder
};

}
