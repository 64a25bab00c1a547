#pragma once
#include <array>
#include <string>

namespace velmorine {

// Splits a long text into three pieces, which are shown one below the other. It is cut at the first line break in its
// second third and in its last third, or at the start of that third if there is none.
std::array<std::string, 3> SplitTerms(const std::string& text);

}
