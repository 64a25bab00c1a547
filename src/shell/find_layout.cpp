/*
 * Resolves a bare layout name to its path below the layout folder by scanning that folder
 * recursively and keeping the result in a static map.
 */
#include "shell/find_layout.h"

#include "host/layout/layout.h"

#include <filesystem>

namespace velmorine {

namespace fs = std::filesystem;

static std::map<std::string, std::string> ListLayoutPaths() {
    std::map<std::string, std::string> pathsByName;
    std::error_code error;
    for (auto& file :
         fs::recursive_directory_iterator(host::layoutFolder, fs::directory_options::follow_directory_symlink, error)) {
        const fs::path path = fs::relative(file.path(), host::layoutFolder, error);
        // The key is the bare file name: "store/shop/A.xml" is stored as "A" with the value
        // "store/shop/A". If two folders contain the same name, emplace() keeps the first one
        // found.
        if (path.extension() == ".xml") pathsByName.emplace(path.stem(), path.parent_path() / path.stem());
    }
    return pathsByName;
}

std::string FindLayout(const std::string& name) {
    static std::map<std::string, std::string> pathsByName;
    static std::string searchedFolder;
    // Any miss rescans the folder, so a layout added later is found, but each lookup of an unknown
    // name costs a full scan.
    if (searchedFolder != host::layoutFolder || !pathsByName.contains(name))
        searchedFolder = host::layoutFolder, pathsByName = ListLayoutPaths();
    const auto found = pathsByName.find(name);
    return found == pathsByName.end() ? name : found->second;
}

}
