#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes text written by players safe to display in a single line, without formatting tags such as <size=99>.
std::string ToPlainText(std::string_view text);

}
