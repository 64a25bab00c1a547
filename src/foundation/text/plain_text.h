#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes a text that a player has written safe to display: replaces line breaks with spaces, and makes tags such as
// <size=99> ineffective.
std::string ToPlainText(std::string_view text);

}
