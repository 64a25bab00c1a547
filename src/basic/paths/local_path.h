#pragma once
#include "foundation/folders.h"

#include <string_view>

namespace velmorine {

// A path relative to one of the game's root folders. The root is looked up each time the full path is built, because
// tests and some command-line options change it.
struct LocalPath {
    const char* relativePath;
    const std::string& root = Folders::persistent;

    operator std::string() const { return root + relativePath; }
    friend std::string operator+(const LocalPath& path, std::string_view suffix) {
        return std::string(path).append(suffix);
    }
};

}
