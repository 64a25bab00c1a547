#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Removes the first character from `text`, which must not be empty, and returns it. Returns U+FFFD for an invalid byte.
char32_t ConsumeCharacter(std::string_view& text);

std::u16string ToUtf16(std::string_view text);
size_t Utf16Length(std::string_view text);  // length in UTF-16 units, as the server counts it

}
