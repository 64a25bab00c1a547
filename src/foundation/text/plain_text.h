#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Makes text written by players safe to display: joins its lines and disables markup tags.
std::string ToPlainText(std::string_view text);

}
