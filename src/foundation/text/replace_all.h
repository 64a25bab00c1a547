/*
 * Replaces each occurrence of a pattern, from left to right.
 */
#pragma once
#include <string>
#include <string_view>

namespace velmorine {

inline std::string ReplaceAll(std::string text, std::string_view pattern, std::string_view replacement) {
    /* Continues after the inserted text, so a replacement may contain the pattern. */
    for (size_t position = 0; (position = text.find(pattern, position)) != text.npos; position += replacement.size())
        text.replace(position, pattern.size(), replacement);
    return text;
}

}
