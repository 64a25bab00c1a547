#pragma once
#include "foundation/folders.h"

#include <string_view>

namespace velmorine {

// A path on the device, inside one of the root folders. The conversion to a full path always uses the current root
// folder, because tests may change it.
struct LocalPath {
    const char* inside;
    const std::string& root = Folders::persistent;

    operator std::string() const { return root + inside; }
    friend std::string operator+(const LocalPath& path, std::string_view more) {
        return std::string(path).append(more);
    }
};

}
