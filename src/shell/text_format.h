#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace velmorine {

using FormatValue = std::variant<int64_t, double, std::string>;
// Replaces placeholders in a text: "{0}" with the first value, and so on. "{0:f1}" shows one decimal place, "{0:0.#}"
// at most one, "{0:D2}" at least two digits, and "{0:N0}" thousands separators. Placeholders without a value or with an
// unsuitable format stay unchanged.
std::string FormatText(std::string_view text, const std::vector<FormatValue>& values);

}
