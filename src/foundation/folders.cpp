#include "foundation/folders.h"

#include "foundation/file/storage.h"
#include "foundation/text/simple_script_parser.h"
#include "foundation/text/string_extension.h"

#include <cstdlib>
#include <filesystem>

namespace velmorine {

static std::string Home() {
    const char* home = std::getenv("HOME");
    return home ? home : "/tmp";
}
static std::string FolderOf(const char* variable, const char* fallback) {
    const char* set = std::getenv(variable);
    return set && *set == '/' ? set : Home() + fallback;
}

std::string Folders::OfUser(const char* variable, const char* fallback) {
    return FolderOf(variable, fallback) + "/velmorine/";
}

std::string Folders::PublicDownloadsPath() {
    std::string path = "$HOME/Downloads";
    const std::string names = FolderOf("XDG_CONFIG_HOME", "/.config") + "/user-dirs.dirs";
    if (io::Storage::Exists(names))
        for (auto& [keyword, value] : SimpleScriptParser::Parse(io::Storage::ReadAllText(names).value_or("")))
            if (keyword == "XDG_DOWNLOAD_DIR") path = StringExtension::TrimChar(value, '"');
    if (path.starts_with("$HOME")) path.replace(0, 5, Home());
    return path.ends_with('/') ? path : path + '/';
}

std::string Folders::OfProgram() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / ""; }

}
