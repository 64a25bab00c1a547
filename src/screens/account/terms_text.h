#pragma once
#include <array>
#include <string>

namespace velmorine {

// Splits a long text into three pieces, which the popup stacks vertically. The text is cut at the first line break in
// its second third and in its last third, or at the start of a third without line breaks.
std::array<std::string, 3> SplitTerms(const std::string& text);

}
