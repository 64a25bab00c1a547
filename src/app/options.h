#pragma once
#include <optional>
#include <span>
#include <string>

namespace velmorine {

struct Options {
    bool help = false, headless = false;
    std::string pictures;  // the folder that gets a picture each second; empty for none
    double seconds = 0;    // after which the game ends; 0 for never
    std::string fault;     // what could not be understood
    std::string link;      // that has started the game, as URLSchemeReceiver takes it

    int song = 0;  // that is played at once; 0 for none
    int difficulty = 0;
    std::optional<float> autoPlay;  // the game plays it, touching about so many seconds beside the notes
    double from = 0;                // the second of the song at which it starts

    std::optional<std::string> popup, scene;  // that opens at once; of a name that is none, all are listed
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
