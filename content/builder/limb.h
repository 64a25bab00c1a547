#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// Returns an SVG path for an arm or a leg. `words` are a CSS class, an odd number of half-widths from one end to the
// other, and the positions of the three joints: "skin 13 12 10 11 8  96 270 66 336 96 266" is a bare arm. Nothing is
// drawn where the width is 0: with the widths "0 0 0 0 0 0 0 11 10", the same positions give a bracelet.
std::string DrawLimb(const std::vector<std::string>& words);

}
