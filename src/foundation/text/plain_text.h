#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes text written by players safe to display: on a single line, and without working markup tags. Otherwise it looks
// the same.
std::string ToPlainText(std::string_view text);

}
