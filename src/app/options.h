#pragma once
#include <optional>
#include <span>
#include <string>

namespace velmorine {

struct Options {
    bool showsHelp = false, isHeadless = false;
    std::string screenshotFolder;  // folder for screenshots, taken every second; empty for none
    double maxSeconds = 0;         // how long to run; 0 for no limit
    std::string error;             // error message if the arguments are invalid
    std::string link;              // the link that launched the game; empty if there was none

    int songCode = 0;  // code of a song to play immediately; 0 for none
    int difficulty = 0;
    std::optional<float> autoPlayError;  // if set, plays songs automatically, with about this timing error in seconds
    double songStartSeconds = 0;         // where to start within the song, in seconds

    // Name of a popup or screen to open immediately. An unknown name prints all valid ones.
    std::optional<std::string> popupName, sceneName;
};
Options ReadOptions(std::span<char*> args);

inline constexpr auto kHelp = R"(Velmorine, a rhythm game.

  --headless      runs without a window
  --pictures DIR  saves a screenshot each second, as DIR/0001.png and so on
  --seconds N     quits after N seconds
  --song N        plays song number N immediately
  --difficulty D  plays that song on easy, normal or hard
  --auto [MS]     plays automatically: perfectly, or about MS milliseconds off.
                  Like --popup and --scene, this uses a separate account, so yours doesn't change
  --from N        starts the song at N seconds
  --popup NAME    opens a popup immediately; without a name, lists them all
  --scene NAME    opens a screen immediately; without a name, lists them all.
                  With either, --pictures and --seconds start once it is visible
  --help          shows this help
  qv://…          a link to a screen of the game, which opens once the player is in the lobby

In the game: F11 toggles full screen, F12 saves a screenshot, Escape goes back.
)";

}
