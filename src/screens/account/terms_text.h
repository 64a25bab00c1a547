#pragma once
#include <array>
#include <string>

namespace velmorine {

// Splits a long text into three parts for TermsAndPolicyPopup, at line breaks if possible.
std::array<std::string, 3> SplitTerms(const std::string& text);

}
