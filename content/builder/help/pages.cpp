#include "pages.h"

#include "../csv.h"
#include "../words.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

HelpText TextOf(const CsvRow& cells) {
    HelpText text;
    for (size_t i = 0; i < text.size(); ++i) {
        if (i + 3 >= cells.size() || cells[i + 3].empty())
            throw std::runtime_error("a text is needed in all three languages");
        text[i] = WithLineBreaks(cells[i + 3]);
    }
    return text;
}

HelpMark MarkOf(const std::vector<std::string>& place, const CsvRow& cells) {
    const bool hasText = place.size() == 7 && place[4] == ">";
    if (place.size() != 4 && !hasText)
        throw std::runtime_error("a mark needs \"LEFT TOP WIDTH HEIGHT\", and optionally \"> X Y\"");
    HelpMark mark;
    mark.left = Number(place[0]), mark.top = Number(place[1]);
    mark.width = Number(place[2]), mark.height = Number(place[3]);
    if (hasText) mark.x = Number(place[5]), mark.y = Number(place[6]), mark.text = TextOf(cells);
    return mark;
}

void Add(HelpPage& page, const CsvRow& cells) {
    const std::string what = cells.size() > 1 ? cells[1] : "";
    const auto place = Words(cells.size() > 2 ? cells[2] : "");
    if ((what == "screen" || what == "part") && !page.screen.empty())
        throw std::runtime_error("this page already has a screen: use another number for a new page");
    if (what == "screen" && place.size() == 1) page.screen = place[0];
    else if (what == "part" && place.size() == 4)
        page.screen = place[0], page.isWhole = false, page.left = Number(place[1]), page.top = Number(place[2]),
        page.width = Number(place[3]);
    else if (what == "mark") page.marks.push_back(MarkOf(place, cells));
    else if (what == "title") page.title = TextOf(cells);
    else if (what == "caption") page.caption = TextOf(cells);
    else throw std::runtime_error("\"" + what + "\" is unknown or incomplete: see content/help/README.md");
}

}

std::vector<HelpPage> ReadHelpPages(const Plan& plan) {
    std::vector<HelpPage> pages;
    for (auto& file : plan.Find("content/help", ".csv"))
        ReadCsv(plan, file, [&](const CsvRow&, const CsvRow& cells) {
            const int64_t code = int64_t(Number(cells[0]));
            auto page = std::ranges::find(pages, code, &HelpPage::code);
            if (page == pages.end()) page = pages.insert(pages.end(), HelpPage{.code = code, .screen = {}});
            Add(*page, cells);
        });
    for (auto& page : pages)
        if (page.screen.empty() || page.isWhole != page.caption[0].empty())
            throw std::runtime_error(
                fmt::format("content/help: {} needs a screen, or a part of one with a caption", page.code));
    return pages;
}

std::string HelpPicture(int64_t code, const char* language) { return fmt::format("help/{}_{}", code, language); }

}
