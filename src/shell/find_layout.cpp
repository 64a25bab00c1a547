#include "shell/find_layout.h"

#include "host/layout/layout.h"

#include <filesystem>

namespace velmorine {

namespace fs = std::filesystem;

static std::map<std::string, std::string> ReadFolders() {
    std::map<std::string, std::string> places;
    std::error_code error;
    for (auto& file :
         fs::recursive_directory_iterator(host::layoutFolder, fs::directory_options::follow_directory_symlink, error)) {
        const fs::path path = fs::relative(file.path(), host::layoutFolder, error);
        if (path.extension() == ".xml") places.emplace(path.stem(), path.parent_path() / path.stem());
    }
    return places;
}

std::string FindLayout(const std::string& name) {
    static std::map<std::string, std::string> places;
    static std::string folder;
    if (folder != host::layoutFolder || !places.contains(name)) folder = host::layoutFolder, places = ReadFolders();
    const auto found = places.find(name);
    return found == places.end() ? name : found->second;
}

}
