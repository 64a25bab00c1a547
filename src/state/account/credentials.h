#pragma once
#include "records/entity/account.h"

#include <optional>

namespace velmorine {

// What signs this device in. Each account that it has had keeps a file of its own, in a folder that nobody else can
// read, and none is ever removed: one that its server has forgotten may be known there again.
struct Credentials {
    static bool Keep(const Authentication& account);
    static std::optional<std::string> PasswordOf(const std::string& account);  // none: it can't be read
    static std::optional<Authentication> Latest();          // the account that came last, as far as it can be read
    static std::string FileOf(const std::string& account);  // empty if it can't have one
};

}
