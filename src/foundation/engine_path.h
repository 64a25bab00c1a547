#pragma once
#include "foundation/folders.h"

#include <cstdlib>

// The device's folders, without a "/" at the end.
namespace velmorine::EnginePath {

inline std::string DocumentPath() { return Folders::persistent.substr(0, Folders::persistent.size() - 1); }
inline std::string TempPath() { return Folders::cache.substr(0, Folders::cache.size() - 1); }
inline std::string PublicDownloadsPath() {  // empty if there is none
    const char* home = std::getenv("HOME");
    return home ? std::string(home) + "/Downloads" : "";
}

}
