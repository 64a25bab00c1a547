#pragma once
#include "foundation/folders.h"

#include <string_view>

namespace velmorine {

// A path on the device, inside one of the root folders. It converts to the full path, with the root folder's current
// value.
struct LocalPath {
    const char* inside;
    const std::string& root = Folders::persistent;

    operator std::string() const { return root + inside; }
    friend std::string operator+(const LocalPath& path, std::string_view more) {
        return std::string(path).append(more);
    }
};

}
