#pragma once
#include <span>
#include <string>

namespace velmorine {

struct Options {
    bool help = false, headless = false;
    std::string pictures;  // the folder that gets a picture each second; empty for none
    double seconds = 0;    // after which the game ends; 0 for never
    std::string fault;     // what could not be understood
};
Options ReadOptions(std::span<char*> words);

inline constexpr auto kHelp = R"(Velmorine, a rhythm game.

  --headless      plays without a window
  --pictures DIR  saves a picture each second, as DIR/0001.png and on
  --seconds N     ends after N seconds
  --help          shows this

In the game: F11 full screen, F12 saves a picture, Escape goes back.
)";

}
