#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Removes and returns the first character of `text`, which must not be empty. Each invalid byte counts as one
// character, U+FFFD.
char32_t ConsumeCharacter(std::string_view& text);

std::u16string ToUtf16(std::string_view text);
size_t Utf16Length(std::string_view text);  // length in UTF-16 code units, as used by the server

}
