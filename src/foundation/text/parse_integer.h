#pragma once
#include <charconv>
#include <optional>
#include <string_view>

namespace velmorine {

// Converts text to an integer. Ignores whitespace around the number and a leading "+". Returns std::nullopt if the text
// isn't an integer or is out of range for T.
template <class T = int> std::optional<T> ParseInteger(std::string_view text) {
    constexpr std::string_view whitespace = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.find_first_not_of(whitespace), text.size()));
    text = text.substr(0, text.find_last_not_of(whitespace) + 1);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

}
