#pragma once
#include "foundation/folders.h"

#include <string_view>

namespace velmorine {

// A path inside one of the device's root folders. The root is looked up on each conversion to a full path, because
// tests may change it.
struct LocalPath {
    const char* inside;
    const std::string& root = Folders::persistent;

    operator std::string() const { return root + inside; }
    friend std::string operator+(const LocalPath& path, std::string_view more) {
        return std::string(path).append(more);
    }
};

}
