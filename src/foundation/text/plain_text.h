#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes text written by players safe to display: it becomes a single line, and its markup tags have no effect.
// Otherwise it looks the same.
std::string ToPlainText(std::string_view text);

}
