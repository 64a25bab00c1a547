#pragma once
#include <algorithm>
#include <string>
#include <string_view>

namespace velmorine {

// Converts only the letters A to Z. All other characters stay unchanged.
inline std::string ToLower(std::string_view text) {
    std::string lowerCaseText(text);
    std::ranges::transform(lowerCaseText, lowerCaseText.begin(),
                           [](char c) { return c >= 'A' && c <= 'Z' ? char(c | 0x20) : c; });
    return lowerCaseText;
}

}
