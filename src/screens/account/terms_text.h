#pragma once
#include <array>
#include <string>

namespace velmorine {

// A long text in three pieces, as they are laid out one below the other. It is cut at the first line feed in its middle
// third, and at the first in its last third; where there is none, at the third itself.
std::array<std::string, 3> CutTerms(const std::string& text);

}
