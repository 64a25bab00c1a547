#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Encodings of external text. Internally, the game always uses UTF-8.
enum class Encoding { Ascii, Utf8, Utf16, Utf16BigEndian, Utf32, Utf32BigEndian };

std::string_view NameOf(Encoding encoding);
std::string_view ByteOrderMarkOf(Encoding encoding);  // empty for ASCII

// Convert from and to UTF-8, without special treatment of byte order marks. Invalid characters become U+FFFD, and
// characters missing from ASCII become "?". With Encoding::Utf8, the text is copied unchanged.
std::string DecodeText(std::string_view bytes, Encoding encoding);
std::string EncodeText(std::string_view text, Encoding encoding);

// Detects the encoding from the byte order mark, and strips it. Without one, uses `fallback`.
std::string DecodeByMark(std::string bytes, Encoding fallback = Encoding::Utf8);

}
