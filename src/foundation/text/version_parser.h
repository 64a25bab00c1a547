/*
 * Splits a version at its dots and reads single parts by their index.
 */
#pragma once
#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"

// Parses versions such as "1.2.3". Parts that aren't numbers count as 0.
namespace velmorine::VersionParser {

inline std::vector<int> Parse(std::string_view version) {
    std::vector<int> numbers;
    if (version.empty()) return numbers;
    for (auto part : Split(version, ".")) numbers.push_back(ParseInteger(part).value_or(0));
    return numbers;
}
inline int ParseAt(std::string_view version, int index) {
    const auto numbers = Parse(version);
    // A missing part counts as 0, so "2" and "2.0" have the same minor version. A negative index
    // gives 0 too.
    return index >= 0 && index < static_cast<int>(numbers.size()) ? numbers[index] : 0;
}
inline int ParseMajor(std::string_view version) { return ParseAt(version, 0); }
inline int ParseMinor(std::string_view version) { return ParseAt(version, 1); }

}
