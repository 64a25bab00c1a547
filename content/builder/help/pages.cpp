/*
 * Reads the help pages from CSV rows of the form code, type, words, then one text per language.
 * ReadHelpPages finds or creates the page for each row's code, and AddRowToPage stores the row in
 * it. Pages are checked only after all files are read, because the rows of a page may come in any
 * order.
 */
#include "pages.h"

#include "../csv.h"
#include "../words.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

HelpText ReadHelpText(const CsvRow& cells) {
    HelpText translations;
    for (size_t i = 0; i < translations.size(); ++i) {
        if (i + 3 >= cells.size() || cells[i + 3].empty())
            throw std::runtime_error("a text is needed in all three languages");
        translations[i] = WithLineBreaks(cells[i + 3]);
    }
    return translations;
}

// Accepts four numbers, or seven words such as "24 152 92 40 > 300 200". Only the longer form
// reads the texts, so a mark without a position keeps empty ones.
HelpMark ParseHelpMark(const std::vector<std::string>& words, const CsvRow& cells) {
    const bool hasText = words.size() == 7 && words[4] == ">";
    if (words.size() != 4 && !hasText)
        throw std::runtime_error("a mark needs \"LEFT TOP WIDTH HEIGHT\", and optionally \"> X Y\"");
    HelpMark mark;
    mark.left = ParseNumber(words[0]), mark.top = ParseNumber(words[1]);
    mark.width = ParseNumber(words[2]), mark.height = ParseNumber(words[3]);
    if (hasText)
        mark.textX = ParseNumber(words[5]), mark.textY = ParseNumber(words[6]), mark.text = ReadHelpText(cells);
    return mark;
}

// Marks accumulate in row order, which also determines their badge numbers, while a repeated title
// or caption replaces the earlier one.
void AddRowToPage(HelpPage& page, const CsvRow& cells) {
    const std::string type = cells.size() > 1 ? cells[1] : "";
    const auto words = SplitWords(cells.size() > 2 ? cells[2] : "");
    if ((type == "screen" || type == "part") && !page.screenName.empty())
        throw std::runtime_error("this page already has a screen: use another number for a new page");
    // The word counts belong to the conditions, so a known type with the wrong number of words
    // ends in the error at the bottom.
    if (type == "screen" && words.size() == 1) page.screenName = words[0];
    else if (type == "part" && words.size() == 4)
        page.screenName = words[0], page.showsWholeScreen = false, page.left = ParseNumber(words[1]),
        page.top = ParseNumber(words[2]), page.width = ParseNumber(words[3]);
    else if (type == "mark") page.marks.push_back(ParseHelpMark(words, cells));
    else if (type == "title") page.title = ReadHelpText(cells);
    else if (type == "caption") page.caption = ReadHelpText(cells);
    else throw std::runtime_error("\"" + type + "\" is unknown or incomplete: see content/help/README.md");
}

}

std::vector<HelpPage> ReadHelpPages(const BuildContext& context) {
    std::vector<HelpPage> pages;
    for (auto& file : context.FindFiles("content/help", ".csv"))
        ReadCsv(context, file, [&](const CsvRow&, const CsvRow& cells) {
            const int64_t code = int64_t(ParseNumber(cells[0]));
            auto page = std::ranges::find(pages, code, &HelpPage::code);
            // Inserting may move the pages in memory, so the iterator is taken anew from insert.
            if (page == pages.end()) page = pages.insert(pages.end(), HelpPage{.code = code, .screenName = {}});
            AddRowToPage(*page, cells);
        });
    // The comparison rejects a whole screen with a caption as well as a part without one.
    for (auto& page : pages)
        if (page.screenName.empty() || page.showsWholeScreen != page.caption[0].empty())
            throw std::runtime_error(fmt::format(
                "content/help: page {} needs either a `screen` without a `caption`, or a `part` with one", page.code));
    return pages;
}

std::string HelpImageName(int64_t code, const char* language) { return fmt::format("help/{}_{}", code, language); }

}
