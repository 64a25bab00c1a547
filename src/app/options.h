#pragma once
#include <optional>
#include <span>
#include <string>

namespace velmorine {

struct Options {
    bool help = false, headless = false;
    std::string pictures;  // folder for a screenshot each second; empty: none
    double seconds = 0;    // quit after this time; 0: never
    std::string fault;     // error message for invalid arguments
    std::string link;      // the link that started the game, for URLSchemeReceiver

    int song = 0;  // song to play at once; 0: none
    int difficulty = 0;
    std::optional<float> autoPlay;  // play automatically, about this many seconds off
    double from = 0;                // start position in the song, in seconds

    std::optional<std::string> popup, scene;  // to open at once; an unknown name lists all
};
Options ReadOptions(std::span<char*> words);

inline constexpr auto kHelp = R"(Velmorine, a rhythm game.

  --headless      plays without a window
  --pictures DIR  saves a picture each second, as DIR/0001.png and on
  --seconds N     ends after N seconds
  --song N        plays the song with that number at once
  --difficulty D  that song on easy, normal or hard
  --auto [MS]     the game plays by itself: perfectly, or about that many milliseconds beside the notes.
                  Like --popup and --scene, it has an account of its own, which costs yours nothing
  --from N        starts the song at its second N
  --popup NAME    opens that popup at once; without a name, lists them
  --scene NAME    the same for a screen; pictures and seconds begin when it is there
  --help          shows this
  qv://…          a link to a screen of the game, which opens once the player is in the lobby

In the game: F11 full screen, F12 saves a picture, Escape goes back.
)";

}
