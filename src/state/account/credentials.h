#pragma once
#include "records/entity/account.h"

#include <optional>

namespace velmorine {

// Account credentials stored on this device. Each account used here has its own file, in a folder that other users
// can't read. Files are never deleted, because a server that has lost an account may recover it.
struct Credentials {
    static bool Keep(const Authentication& account);
    static std::optional<std::string> PasswordOf(const std::string& account);  // empty if it can't be read
    static std::optional<Authentication> Latest();          // the account stored last, with whatever can be read
    static std::string FileOf(const std::string& account);  // empty if the account's name isn't allowed
};

}
