#pragma once
#include <algorithm>
#include <string>
#include <string_view>

namespace velmorine {

// Converts A to Z to lower case. Other letters stay unchanged, which is enough for addresses and keywords.
inline std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::ranges::transform(lower, lower.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c | 0x20) : c; });
    return lower;
}

}
