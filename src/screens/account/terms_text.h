#pragma once
#include <array>
#include <string>

namespace velmorine {

// Splits a long text into three pieces, which TermsAndPolicyPopup stacks vertically. Cuts at the first line break in
// the second third and in the last third, or at the start of a third without line breaks.
std::array<std::string, 3> SplitTerms(const std::string& text);

}
