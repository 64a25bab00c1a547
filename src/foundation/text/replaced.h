/*
 * Replaces text within a string passed by value.
 */
#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Replaces every occurrence of `pattern`.
inline std::string Replaced(std::string text, std::string_view what, std::string_view by) {
    // Skips the inserted text: replacing "a" with "aa" in "a" ends at "aa".
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size()) text.replace(at, what.size(), by);
    return text;
}

}
