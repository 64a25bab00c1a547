#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// The encodings of external text. The game itself always uses UTF-8.
enum class Encoding { Ascii, Utf8, Utf16, Utf16BigEndian, Utf32, Utf32BigEndian };

std::string_view NameOf(Encoding encoding);
std::string_view ByteOrderMarkOf(Encoding encoding);  // empty for ASCII

// Convert from and to UTF-8. A byte order mark is treated like any other character. Invalid characters become U+FFFD,
// and those that ASCII doesn't have become "?". With Encoding::Utf8, the text is copied unchanged.
std::string DecodeText(std::string_view bytes, Encoding encoding);
std::string EncodeText(std::string_view text, Encoding encoding);

// Uses and strips the byte order mark. Without one, uses `fallback`.
std::string DecodeByMark(std::string bytes, Encoding fallback = Encoding::Utf8);

}
