#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Removes the first character from `text`, and returns it. `text` must not be empty. An invalid byte is returned as
// U+FFFD.
char32_t ConsumeCharacter(std::string_view& text);

std::u16string ToUtf16(std::string_view text);
size_t Utf16Length(std::string_view text);  // number of UTF-16 units, in which the server also measures texts

}
