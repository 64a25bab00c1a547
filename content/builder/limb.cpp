/*
 * Draws a limb that bends at its middle joint, as a single path made of one closed outline per
 * pair of neighbouring widths. DrawLimb spaces the widths evenly over the two halves, and offsets
 * each segment's ends sideways by its half-widths to get the corners.
 */
#include "limb.h"

#include "words.h"

#include <fmt/core.h>

#include <cmath>
#include <stdexcept>

namespace velmorine::content {
namespace {

struct Joint {
    double x = 0, y = 0;
    Joint Interpolate(Joint to, double progress) const {
        return {x + (to.x - x) * progress, y + (to.y - y) * progress};
    }
};

std::string FormatPoint(Joint at) { return fmt::format("{:.1f} {:.1f}", at.x, at.y); }

}

std::string DrawLimb(const std::vector<std::string>& words) {
    // The class and six coordinates take 7 words, so 12 words leave 5 widths. Fewer than 10 words
    // give 0, which is even and therefore rejected below.
    const size_t widthCount = words.size() < 10 ? 0 : words.size() - 7;
    if (widthCount % 2 == 0)
        throw std::runtime_error("\"limb\" needs a class, an odd number of widths, and three positions");
    std::vector<double> halfWidths;
    for (size_t i = 0; i < widthCount; ++i) halfWidths.push_back(ParseNumber(words[1 + i]));
    Joint joints[3];
    for (size_t i = 0; i < 3; ++i)
        joints[i] = {ParseNumber(words[1 + widthCount + 2 * i]), ParseNumber(words[2 + widthCount + 2 * i])};
    // Progress runs from 0 to 2 and reaches the middle joint at 1. The odd number of widths puts
    // one exactly there: with 5 widths, step 2 gives 2 * 2 / 4 = 1.
    const auto pointAt = [&](size_t step) {
        const double progress = 2. * double(step) / double(widthCount - 1);
        return progress <= 1 ? joints[0].Interpolate(joints[1], progress)
                             : joints[1].Interpolate(joints[2], progress - 1);
    };

    // Draws the limb as segments with round, overlapping ends. The far end of the limb is straight, and so are ends
    // next to a gap.
    std::string path;
    for (size_t i = 0; i + 1 < widthCount; ++i) {
        const double startHalfWidth = halfWidths[i], endHalfWidth = halfWidths[i + 1];
        if (startHalfWidth == 0 || endHalfWidth == 0) continue;
        const Joint start = pointAt(i), end = pointAt(i + 1);
        // The minimum avoids a division by zero where two points coincide.
        const double length = std::max(std::hypot(end.x - start.x, end.y - start.y), 0.001);
        // Perpendicular to the segment: one that runs to the right gets (0, -1), which is up in
        // SVG. The arcs' sweep flag relies on this direction to bulge outwards.
        const Joint normal{(end.y - start.y) / length, (start.x - end.x) / length};
        const auto offset = [&](Joint point, double distance) {
            return FormatPoint({point.x + normal.x * distance, point.y + normal.y * distance});
        };
        const auto arc = [](double distance) { return fmt::format("A{0:.1f} {0:.1f} 0 0 1 ", distance); };
        const bool isStartRound = i == 0 || halfWidths[i - 1] != 0,
                   isEndRound = i + 2 < widthCount && halfWidths[i + 2] != 0;
        // Goes along one side, around the end and back along the other. Without a round start, "z"
        // closes the outline with a straight line.
        path += "M" + offset(start, startHalfWidth) + "L" + offset(end, endHalfWidth) +
                (isEndRound ? arc(endHalfWidth) : "L") + offset(end, -endHalfWidth) + "L" +
                offset(start, -startHalfWidth) +
                (isStartRound ? arc(startHalfWidth) + offset(start, startHalfWidth) : "") + "z";
    }
    return fmt::format(R"(<path class="{}" d="{}"/>)", words[0], path);
}

}
