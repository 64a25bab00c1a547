/*
 * Turns lines into keyword and value pairs, keeping their order and repeated keywords.
 */
#pragma once
#include <concepts>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <vector>

// Parses lines of the form "keyword=value". Ignores lines without "=".
namespace velmorine::SimpleScriptParser {

struct Data {
    std::string keyword, value;
};
std::optional<Data> TryParseLine(std::string_view line);
// The constraint rules out plain text, whose elements are characters, so a std::string goes to the
// overload below, which splits it first.
template <std::ranges::range Lines>
    requires std::convertible_to<std::ranges::range_reference_t<const Lines>, std::string_view>
std::vector<Data> Parse(const Lines& lines) {
    std::vector<Data> entries;
    for (std::string_view line : lines)
        if (auto entry = TryParseLine(line)) entries.push_back(std::move(*entry));
    return entries;
}
std::vector<Data> Parse(std::string_view script);

}
