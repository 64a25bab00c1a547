#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace velmorine {

// Inserts values into a text: "{0}" is the first one. "{0:f1}" has one decimal, "{0:0.#}" at most one, "{0:D2}" at
// least two digits, "{0:N0}" thousands separators. Placeholders without a value, or with another format, stay
// unchanged.
using FormatValue = std::variant<int64_t, double, std::string>;
std::string FormatText(std::string_view text, const std::vector<FormatValue>& values);

}
