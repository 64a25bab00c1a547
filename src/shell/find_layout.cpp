#include "shell/find_layout.h"

#include "host/layout/layout.h"

#include <filesystem>

namespace velmorine {

namespace fs = std::filesystem;

static std::map<std::string, std::string> ListLayoutPaths() {
    std::map<std::string, std::string> paths;
    std::error_code error;
    for (auto& file :
         fs::recursive_directory_iterator(host::layoutFolder, fs::directory_options::follow_directory_symlink, error)) {
        const fs::path path = fs::relative(file.path(), host::layoutFolder, error);
        if (path.extension() == ".xml") paths.emplace(path.stem(), path.parent_path() / path.stem());
    }
    return paths;
}

std::string FindLayout(const std::string& name) {
    static std::map<std::string, std::string> paths;
    static std::string searchedFolder;
    if (searchedFolder != host::layoutFolder || !paths.contains(name))
        searchedFolder = host::layoutFolder, paths = ListLayoutPaths();
    const auto found = paths.find(name);
    return found == paths.end() ? name : found->second;
}

}
