#include "foundation/folders.h"

#include "foundation/file/storage.h"
#include "foundation/text/simple_script_parser.h"
#include "foundation/text/string_extension.h"

#include <cstdlib>
#include <filesystem>

namespace velmorine {

static std::string HomeFolder() {
    const char* home = std::getenv("HOME");
    return home ? home : "/tmp";
}
static std::string FolderFromEnvironment(const char* variable, const char* pathInHome) {
    const char* path = std::getenv(variable);
    return path && *path == '/' ? path : HomeFolder() + pathInHome;
}

std::string Folders::UserFolder(const char* variable, const char* pathInHome) {
    return FolderFromEnvironment(variable, pathInHome) + "/velmorine/";
}

std::string Folders::PublicDownloadsPath() {
    std::string path = "$HOME/Downloads";
    const std::string userDirsPath = FolderFromEnvironment("XDG_CONFIG_HOME", "/.config") + "/user-dirs.dirs";
    if (io::Storage::Exists(userDirsPath))
        for (auto& [keyword, value] : SimpleScriptParser::Parse(io::Storage::ReadAllText(userDirsPath).value_or("")))
            if (keyword == "XDG_DOWNLOAD_DIR") path = StringExtension::TrimChar(value, '"');
    if (path.starts_with("$HOME")) path.replace(0, 5, HomeFolder());
    return path.ends_with('/') ? path : path + '/';
}

std::string Folders::ProgramFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / ""; }

}
