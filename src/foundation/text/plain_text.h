#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes text written by players safe to display in a single line. Formatting tags in it, such as <size=99>, have no
// effect.
std::string ToPlainText(std::string_view text);

}
