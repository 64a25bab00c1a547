#pragma once
#include "foundation/folders.h"

#include <string_view>

namespace velmorine {

// A place of the game's own on the device. It reads as the whole path, below the root as that is at the moment.
struct LocalPath {
    const char* inside;
    const std::string& root = Folders::persistent;

    operator std::string() const { return root + inside; }
    friend std::string operator+(const LocalPath& path, std::string_view more) {
        return std::string(path).append(more);
    }
};

}
