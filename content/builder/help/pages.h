#pragma once
#include "../builder.h"

#include <array>
#include <map>

namespace velmorine::content {

// The pages that explain the game, from content/help/*.csv; content/help/README.md tells how they are written.

constexpr std::array<const char*, 3> helpLanguages{"ko", "ja", "en"};
using HelpText = std::array<std::string, 3>;  // in these languages

struct HelpMark {
    double left = 0, top = 0, width = 0, height = 0;  // of what it is about, in units of the screen
    double x = 0, y = 0;                              // the middle of its text
    HelpText text;                                    // none: it has a number
};

struct HelpPage {
    int64_t code = 0;  // of a text of the game
    std::string screen;
    bool isWhole = true;                     // else a part of it, with a caption below
    double left = 0, top = 0, width = 1136;  // of what is shown of the screen
    HelpText title, caption;
    std::vector<HelpMark> marks;
};

std::vector<HelpPage> ReadHelpPages(const Plan& plan);

// The picture of a page, as a cell of a table names it: "help/310_ko".
std::string HelpPicture(int64_t code, const char* language);

// The page as a drawing (SVG). `screen` is the picture of the screen, as it stands inside one.
std::string ComposeHelp(const HelpPage& page, int language, const std::string& screen);

}
