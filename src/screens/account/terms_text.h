#pragma once
#include <array>
#include <string>

namespace velmorine {

// Splits a long text into three parts for TermsAndPolicyPopup, usually at line breaks.
std::array<std::string, 3> SplitLegalText(const std::string& text);

}
