// Draws the pictures that the tables name, for a content server. A cell such as "card maren summer" names a drawing and
// the words that it is drawn with (drawing.h); one of them may be a colour of assets/art/colors.
#include "drawing.h"
#include "tables/rows.h"
#include "words.h"

#include <fmt/core.h>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace velmorine::content {

void PlanPictures(Plan& plan) {
    std::set<std::string> names;
    for (auto& sheet : ReadSheets(plan).all)
        for (auto& row : sheet.rows)
            for (auto& [column, cell] : row.cells)
                if (column.kind == "file" && IsDrawing(cell) &&
                    names.insert(cell).second)
                    try {
                        std::string name, style;
                        for (auto& word : Words(cell))
                            if (const std::string file = "assets/art/colors/" + word + ".css";
                                std::filesystem::exists(plan.checkout / file))
                                style = file;
                            else name += word + ' ';
                        Drawing drawing = Compose(plan, name);
                        if (!style.empty()) drawing.inputs.push_back(style);
                        const std::string options =
                            style.empty() ? "" : "--stylesheet '" + (plan.checkout / style).string() + "'";
                        std::string job = cell;
                        std::ranges::replace(job, ' ', '_');
                        plan.jobs.push_back({.name = job, .inputs = drawing.inputs, .settings = {}, .make = [=] {
                                                 std::string png = Draw(drawing.text, options);
                                                 std::ranges::reverse(png);  // as the game wants its pictures
                                                 return std::vector<File>{{ServedFile(cell), png}};
                                             }});
                    } catch (const std::exception& error) {
                        plan.faults.push_back(
                            fmt::format("{} {}: {}: {}", sheet.name, row.code, column.member, error.what()));
                    }
}

}
