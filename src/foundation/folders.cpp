#include "foundation/folders.h"

#include <cstdlib>
#include <filesystem>

namespace velmorine {

std::string Folders::OfUser(const char* variable, const char* fallback) {
    const char *set = std::getenv(variable), *home = std::getenv("HOME");
    const std::string base = set && *set == '/' ? set : std::string(home ? home : "/tmp") + fallback;
    return base + "/velmorine/";
}

std::string Folders::OfProgram() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / ""; }

}
