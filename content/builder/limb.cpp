#include "limb.h"

#include "words.h"

#include <fmt/core.h>

#include <cmath>
#include <stdexcept>

namespace velmorine::content {
namespace {

struct Joint {
    double x = 0, y = 0;
    Joint Toward(Joint to, double part) const { return {x + (to.x - x) * part, y + (to.y - y) * part}; }
};

std::string Written(Joint at) { return fmt::format("{:.1f} {:.1f}", at.x, at.y); }

}

std::string Limb(const std::vector<std::string>& told) {
    const size_t count = told.size() < 10 ? 0 : told.size() - 7;
    if (count % 2 == 0)
        throw std::runtime_error("\"limb\" needs a class, an odd number of widths, and three positions");
    std::vector<double> wide;
    for (size_t i = 0; i < count; ++i) wide.push_back(Number(told[1 + i]));
    Joint joints[3];
    for (size_t i = 0; i < 3; ++i) joints[i] = {Number(told[1 + count + 2 * i]), Number(told[2 + count + 2 * i])};
    const auto at = [&](size_t step) {
        const double part = 2. * double(step) / double(count - 1);
        return part <= 1 ? joints[0].Toward(joints[1], part) : joints[1].Toward(joints[2], part - 1);
    };

    std::string path;  // segments overlap with round ends; next to a gap, they are cut straight
    for (size_t i = 0; i + 1 < count; ++i) {
        const double first = wide[i], last = wide[i + 1];
        if (first == 0 || last == 0) continue;
        const Joint from = at(i), to = at(i + 1);
        const double length = std::max(std::hypot(to.x - from.x, to.y - from.y), 0.001);
        const Joint aside{(to.y - from.y) / length, (from.x - to.x) / length};
        const auto side = [&](Joint spot, double by) {
            return Written({spot.x + aside.x * by, spot.y + aside.y * by});
        };
        const auto turn = [](double by) { return fmt::format("A{0:.1f} {0:.1f} 0 0 1 ", by); };
        const bool isRoundHere = i == 0 || wide[i - 1] != 0, isRoundThere = i + 2 < count && wide[i + 2] != 0;
        path += "M" + side(from, first) + "L" + side(to, last) + (isRoundThere ? turn(last) : "L") + side(to, -last) +
                "L" + side(from, -first) + (isRoundHere ? turn(first) + side(from, first) : "") + "z";
    }
    return fmt::format(R"(<path class="{}" d="{}"/>)", told[0], path);
}

}
