// Draws the images that the tables refer to, for a content server. A cell such as "large money/gem_ blue" names a
// drawing, its words (see drawing.h) and optionally a colour from assets/art/colors. Placeholders in a drawing insert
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
std::string MakeIdsUnique(const std::string& svg) {
    std::string uniqueSvg;
    std::vector<int> openSvgNumbers;
    int svgCount = 0;
    const auto startsWith = [&](size_t position, std::string_view prefix) {
        return svg.compare(position, prefix.size(), prefix) == 0;
    };
    for (size_t position = 0; position < svg.size();) {
        if (startsWith(position, "<svg")) openSvgNumbers.push_back(svgCount++);
        else if (startsWith(position, "</svg>") && !openSvgNumbers.empty()) openSvgNumbers.pop_back();
        const size_t idEnd = startsWith(position, " id=\"")  ? svg.find('"', position + 5)
                             : startsWith(position, "url(#") ? svg.find(')', position)
                                                             : position;
        if (idEnd == position || idEnd == svg.npos || openSvgNumbers.empty()) uniqueSvg += svg[position++];
        else
            uniqueSvg += svg.substr(position, idEnd - position) + fmt::format("_{}", openSvgNumbers.back()),
                position = idEnd;
    }
    return uniqueSvg;
}

struct Title {
    std::string text, font = "Noto Sans CJK KR";
};

Title FindTitle(const Row& row, const std::string& columnName) {
    Title title;
    std::string language = "en";
    if (columnName.ends_with("KR")) language = "ko";
    if (columnName.ends_with("JP")) language = "ja", title.font = "Noto Sans CJK JP";
    for (const char* titleColumn : {"title", "productName", "name"})
        if (const auto found = row.cells.find({titleColumn, language}); found != row.cells.end())
            title.text = found->second;
    return title;
}

double EstimateWidthInEm(const std::string& text) {
    double width = 0;
    for (const unsigned char byte : text)
        if (byte < 0x80) width += byte == ' ' ? 0.25 : byte >= 'A' && byte <= 'Z' ? 0.66 : 0.58;
        else if (byte >= 0xE0) width += 0.94;  // first byte of a character with three or four bytes
    return width;
}

std::string FillTitlePlaceholders(std::string svg, const Title& title) {
    for (size_t start; (start = svg.find("[[")) != svg.npos;) {
        const size_t end = svg.find("]]", start);
        const auto words = SplitWords(svg.substr(start + 2, end - start - 2));
        std::string replacement;
        if (words.at(0) == "font") replacement = title.font;
        else if (words[0] == "size")
            replacement = fmt::format(
                "{:.1f}", std::min(ParseNumber(words.at(1)), ParseNumber(words.at(2)) / EstimateWidthInEm(title.text)));
        else if (title.text.empty()) throw std::runtime_error("the drawing needs a title, but the row has none");
        else
            for (const char character : title.text)
                replacement += character == '&' ? "&amp;" : std::string(1, character);
        svg.replace(start, end + 2 - start, replacement);
    }
    return svg;
}

}

void PlanPictures(BuildContext& context) {
    std::map<std::string, std::string> svgByCell;  // text of a cell → SVG of its drawing
    for (auto& sheet : ReadSheets(context).all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells)
                if (column.type == "file" && IsDrawing(cell)) try {
                        std::string name, styleSheet;
                        for (auto& word : SplitWords(cell))
                            if (const std::string path = "assets/art/colors/" + word + ".css";
                                std::filesystem::exists(context.checkout / path))
                                styleSheet = path;
                            else name += word + ' ';
                        Drawing drawing = ComposeDrawing(context, name);
                        drawing.svg = MakeIdsUnique(FillTitlePlaceholders(drawing.svg, FindTitle(row, column.name)));
                        if (const auto [previous, isNew] = svgByCell.emplace(cell, drawing.svg); !isNew) {
                            if (previous->second == drawing.svg) continue;
                            throw std::runtime_error("this drawing is also used with a different title");
                        }
                        if (!styleSheet.empty()) drawing.inputs.push_back(styleSheet);
                        std::vector<std::string> options;
                        if (!styleSheet.empty()) options = {"--stylesheet", context.checkout / styleSheet};
                        std::string jobName = cell;
                        std::ranges::replace(jobName, ' ', '_');
                        context.jobs.push_back(
                            {.name = jobName, .inputs = drawing.inputs, .settings = drawing.svg, .createFiles = [=] {
                                 std::string png = RenderPng(drawing.svg, options);
                                 std::ranges::reverse(png);  // the game expects images with reversed bytes
                                 return std::vector<File>{{ServedFilePath(cell), png}};
                             }});
                    } catch (const std::exception& error) {
                        context.errors.push_back(
                            fmt::format("{} {}: {}: {}", sheet.name, row.code, column.name, error.what()));
                    }
}

}
