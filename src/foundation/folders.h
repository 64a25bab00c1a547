#pragma once
#include <string>

namespace velmorine {

// The folders that the game uses. All paths end with a slash.
struct Folders {
    static std::string ProgramFolder();
    static std::string UserFolder(const char* variable, const char* pathInHome);

    static std::string PublicDownloadsPath();  // returns the player's Downloads folder

    static inline std::string assets = ProgramFolder() + "assets/";  // files that ship with the game
    // The player's data, such as settings and downloaded files.
    static inline std::string persistent = UserFolder("XDG_DATA_HOME", "/.local/share");
    static inline std::string cache = UserFolder("XDG_CACHE_HOME", "/.cache");  // temporary files
};

}
