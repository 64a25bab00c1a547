// Draws the images that the tables refer to, for a content server. A cell such as "card maren summer" names a drawing
// and its words (see drawing.h), one of which may be a colour from assets/art/colors. Placeholders in a drawing insert
// the row's title in the column's language: [[title]] is the text, [[font]] the font, and [[size 34 300]] the font
// size: 34, or less if the text would be wider than 300.
#include "drawing.h"
#include "tables/rows.h"
#include "words.h"

#include <fmt/core.h>

#include <algorithm>
#include <map>
#include <stdexcept>

namespace velmorine::content {
namespace {

// Adds a number to the IDs in each <svg> element, because nested drawings may use the same ID for different things.
std::string MakeIdsUnique(const std::string& text) {
    std::string result;
    std::vector<int> openDrawings;
    int count = 0;
    const auto startsWith = [&](size_t at, std::string_view prefix) {
        return text.compare(at, prefix.size(), prefix) == 0;
    };
    for (size_t at = 0; at < text.size();) {
        if (startsWith(at, "<svg")) openDrawings.push_back(count++);
        else if (startsWith(at, "</svg>") && !openDrawings.empty()) openDrawings.pop_back();
        const size_t end = startsWith(at, " id=\"")  ? text.find('"', at + 5)
                           : startsWith(at, "url(#") ? text.find(')', at)
                                                     : at;
        if (end == at || end == text.npos || openDrawings.empty()) result += text[at++];
        else result += text.substr(at, end - at) + fmt::format("_{}", openDrawings.back()), at = end;
    }
    return result;
}

struct Title {
    std::string text, font = "Noto Sans CJK KR";
};

Title TitleOf(const Row& row, const std::string& column) {
    Title title;
    std::string language = "en";
    if (column.ends_with("KR")) language = "ko";
    if (column.ends_with("JP")) language = "ja", title.font = "Noto Sans CJK JP";
    for (const char* member : {"title", "productName", "name"})
        if (const auto found = row.cells.find({member, language}); found != row.cells.end()) title.text = found->second;
    return title;
}

double Width(const std::string& text) {  // estimates the width of a text at font size 1
    double width = 0;
    for (const unsigned char byte : text)
        if (byte < 0x80) width += byte == ' ' ? 0.25 : byte >= 'A' && byte <= 'Z' ? 0.66 : 0.58;
        else if (byte >= 0xE0) width += 0.94;  // first byte of a character with three or four bytes
    return width;
}

std::string InsertTitle(std::string text, const Title& title) {
    for (size_t start; (start = text.find("[[")) != text.npos;) {
        const size_t end = text.find("]]", start);
        const auto words = SplitWords(text.substr(start + 2, end - start - 2));
        std::string replacement;
        if (words.at(0) == "font") replacement = title.font;
        else if (words[0] == "size")
            replacement =
                fmt::format("{:.1f}", std::min(ParseNumber(words.at(1)), ParseNumber(words.at(2)) / Width(title.text)));
        else if (title.text.empty()) throw std::runtime_error("the drawing needs a title, but the row has none");
        else
            for (const char letter : title.text) replacement += letter == '&' ? "&amp;" : std::string(1, letter);
        text.replace(start, end + 2 - start, replacement);
    }
    return text;
}

}

void PlanPictures(Plan& plan) {
    std::map<std::string, std::string> drawings;  // text of a cell → SVG of its drawing
    for (auto& sheet : ReadSheets(plan).all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells)
                if (column.type == "file" && IsDrawing(cell)) try {
                        std::string name, style;
                        for (auto& word : SplitWords(cell))
                            if (const std::string file = "assets/art/colors/" + word + ".css";
                                std::filesystem::exists(plan.checkout / file))
                                style = file;
                            else name += word + ' ';
                        Drawing drawing = ComposeDrawing(plan, name);
                        drawing.svg = MakeIdsUnique(InsertTitle(drawing.svg, TitleOf(row, column.name)));
                        if (const auto [previous, isNew] = drawings.emplace(cell, drawing.svg); !isNew) {
                            if (previous->second == drawing.svg) continue;
                            throw std::runtime_error("this drawing is also used with a different title");
                        }
                        if (!style.empty()) drawing.inputs.push_back(style);
                        std::vector<std::string> options;
                        if (!style.empty()) options = {"--stylesheet", plan.checkout / style};
                        std::string job = cell;
                        std::ranges::replace(job, ' ', '_');
                        plan.jobs.push_back(
                            {.name = job, .inputs = drawing.inputs, .settings = drawing.svg, .createFiles = [=] {
                                 std::string png = RenderPng(drawing.svg, options);
                                 std::ranges::reverse(png);  // the game expects images with reversed bytes
                                 return std::vector<File>{{ServedFilePath(cell), png}};
                             }});
                    } catch (const std::exception& error) {
                        plan.faults.push_back(
                            fmt::format("{} {}: {}: {}", sheet.name, row.code, column.name, error.what()));
                    }
}

}
