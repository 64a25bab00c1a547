#pragma once
#include <string>

namespace velmorine {

// The game's root folders. Each path ends in "/". Tests may change the paths before they are first used.
struct Folders {
    static std::string ProgramFolder();
    static std::string UserFolder(const char* variable, const char* fallback);

    static std::string PublicDownloadsPath();  // the user's Downloads folder, as set in the desktop environment

    static inline std::string assets = ProgramFolder() + "assets/";  // files that ship with the game
    static inline std::string persistent =                           // player data: preferences, downloaded files
        UserFolder("XDG_DATA_HOME", "/.local/share");
    static inline std::string cache = UserFolder("XDG_CACHE_HOME", "/.cache");  // may be emptied at any time
};

}
