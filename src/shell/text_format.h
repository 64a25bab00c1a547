#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace velmorine {

// Puts values into a text of the content team: "{0}" is the first one. "{0:f1}" has one decimal, "{0:0.#}" at most one,
// "{0:D2}" at least two digits, "{0:N0}" commas. A place that has no value, or asks for something else, stays as it is.
using FormatValue = std::variant<int64_t, double, std::string>;
std::string FormatText(std::string_view text, const std::vector<FormatValue>& values);

}
