// Draws the pictures that the tables name, for a content server. A cell such as "card/large maren pink" names a drawing
// of content/pictures or assets/art, and what it is drawn with: a colour of assets/art/colors, and a word that stands
// where the drawing has "{}".
//   <!-- draw: artist/{} 0 0 280 -->   puts another drawing there: left, top and width
#include "builder.h"
#include "tables/rows.h"
#include "words.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <set>
#include <stdexcept>

namespace velmorine::content {
namespace {

struct Drawing {
    std::string text;
    std::string style;                // a file of the checkout
    std::vector<std::string> inputs;  // all of them
};

std::string FindDrawing(const Plan& plan, const std::string& name) {
    for (const char* folder : {"content/pictures/", "assets/art/"})
        if (std::filesystem::exists(plan.checkout / (folder + name + ".svg"))) return folder + name + ".svg";
    throw std::runtime_error("there is no drawing " + name);
}

double Size(const std::string& text, const std::string& side) {
    const size_t from = text.find(side + "=\"") + side.size() + 2;
    return Number(text.substr(from, text.find('"', from) - from));
}

// The text of a drawing, with all that it draws inside.
std::string Compose(const Plan& plan, const std::string& name, const std::string& what, Drawing& drawing) {
    const std::string file = FindDrawing(plan, name), begin = "<!-- draw: ", end = " -->";
    drawing.inputs.push_back(file);
    std::string text = plan.Read(file);
    for (size_t at; (at = text.find("{}")) != text.npos;) text.replace(at, 2, what);
    for (size_t at; (at = text.find(begin)) != text.npos;) {
        const size_t close = text.find(end, at);
        const auto words = Words(text.substr(at + begin.size(), close - at - begin.size()));
        if (words.size() != 4) throw std::runtime_error(file + ": \"draw\" takes a name, left, top and width");
        std::string inner = Compose(plan, words[0], what, drawing);
        const double width = Size(inner, "width"), height = Size(inner, "height"), drawn = Number(words[3]);
        inner.replace(0, inner.find('>'),
                      fmt::format(R"(<svg x="{}" y="{}" width="{}" height="{}" viewBox="0 0 {} {}")", words[1],
                                  words[2], drawn, drawn * height / width, width, height));
        text.replace(at, close + end.size() - at, inner);
    }
    return text;
}

Drawing Read(const Plan& plan, const std::string& name) {
    Drawing drawing;
    const auto words = Words(name);
    std::string what;
    for (size_t i = 1; i < words.size(); ++i)
        if (const std::string style = "assets/art/colors/" + words[i] + ".css";
            std::filesystem::exists(plan.checkout / style))
            drawing.inputs.push_back(drawing.style = style);
        else what = words[i];
    drawing.text = Compose(plan, words.at(0), what, drawing);
    return drawing;
}

std::string Draw(const std::string& text, const std::string& style) {
    std::string file = std::filesystem::temp_directory_path() / "drawing-XXXXXX";
    const int handle = mkstemp(file.data());
    if (handle < 0) throw std::runtime_error("cannot write " + file);
    close(handle);
    std::ofstream(file) << text;
    const std::string command = "rsvg-convert " + (style.empty() ? "" : "--stylesheet '" + style + "' ") + file;
    FILE* output = popen(command.c_str(), "r");
    std::string png;
    char part[65536];
    for (size_t count; output && (count = fread(part, 1, sizeof part, output)) > 0;) png.append(part, count);
    const bool isDrawn = output && pclose(output) == 0 && !png.empty();
    std::filesystem::remove(file);
    if (!isDrawn) throw std::runtime_error("cannot be drawn");
    return png;
}

}

void PlanPictures(Plan& plan) {
    std::set<std::string> names;
    for (auto& sheet : ReadSheets(plan).all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells)
                if (column.kind == "file" && !cell.starts_with("songs/") && names.insert(cell).second) try {
                        const Drawing drawing = Read(plan, cell);
                        const std::string style = drawing.style.empty() ? "" : plan.checkout / drawing.style;
                        std::string job = cell;
                        std::ranges::replace(job, ' ', '_');
                        plan.jobs.push_back({.name = job, .inputs = drawing.inputs, .settings = {}, .make = [=] {
                                                 std::string png = Draw(drawing.text, style);
                                                 std::ranges::reverse(png);  // as the game wants its pictures
                                                 return std::vector<File>{{ServedFile(cell), png}};
                                             }});
                    } catch (const std::exception& error) {
                        plan.faults.push_back(
                            fmt::format("{} {}: {}: {}", sheet.name, row.code, column.member, error.what()));
                    }
}

}
