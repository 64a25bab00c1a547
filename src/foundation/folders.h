#pragma once
#include <string>

namespace velmorine {

// The three roots of all files, each with a "/" at the end. None lies inside another. A test may point the first two
// elsewhere before anything reads them.
struct Folders {
    static std::string OfProgram();
    static std::string OfUser(const char* variable, const char* fallback);

    static std::string PublicDownloadsPath();  // where the player's browser puts files, as the desktop names it

    static inline std::string assets = OfProgram() + "assets/";  // what ships with the game
    static inline std::string persistent =                       // the player's: preferences, downloaded files
        OfUser("XDG_DATA_HOME", "/.local/share");
    static inline std::string cache = OfUser("XDG_CACHE_HOME", "/.cache");  // may be emptied at any time
};

}
