#pragma once
#include "../builder.h"

#include <array>
#include <map>

namespace velmorine::content {

// The help pages, from content/help/*.csv. content/help/README.md describes the format.

constexpr std::array<const char*, 3> helpLanguages{"ko", "ja", "en"};
using HelpText = std::array<std::string, 3>;  // one text per language, in the order of helpLanguages

struct HelpMark {
    double left = 0, top = 0, width = 0, height = 0;  // the marked area, in screen units
    double textX = 0, textY = 0;                      // centre of the text that explains the area
    HelpText text;                                    // if empty, the mark shows a number, unless it is the only one
};

struct HelpPage {
    int64_t code = 0;  // also the code of the page's row in localedata
    std::string screenName;
    bool showsWholeScreen = true;            // if false, shows a section with a caption below
    double left = 0, top = 0, width = 1136;  // the visible part of the screen
    HelpText title, caption;
    std::vector<HelpMark> marks;
};

std::vector<HelpPage> ReadHelpPages(const BuildContext& context);

// Returns the name of a page's image, such as "help/310_ko".
std::string HelpImageName(int64_t code, const char* language);

// Returns the page as SVG. `screenSvg` is the SVG code of the screenshot.
std::string ComposeHelpPage(const HelpPage& page, int languageIndex, const std::string& screenSvg);

}
