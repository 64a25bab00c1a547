#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Cuts the first character off a text that is not empty. A broken byte counts as one character, U+FFFD.
char32_t CutCharacter(std::string_view& text);

std::u16string ToUtf16(std::string_view text);
size_t Utf16Length(std::string_view text);  // how the server counts the letters of a text

}
