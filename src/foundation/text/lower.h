#pragma once
#include <algorithm>
#include <string>
#include <string_view>

namespace velmorine {

// Converts the letters A to Z to lower case. All other characters stay unchanged.
inline std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c | 0x20) : c; });
    return lower;
}

}
