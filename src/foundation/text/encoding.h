#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Encodings of texts from outside the game. The game itself only uses UTF-8.
enum class Encoding { Ascii, Utf8, Utf16, Utf16BigEndian, Utf32, Utf32BigEndian };

std::string_view NameOf(Encoding encoding);
// Returns the bytes at the start of a file that identify its encoding; empty for ASCII.
std::string_view ByteOrderMarkOf(Encoding encoding);

// These functions convert text from another encoding to UTF-8, and back. Invalid characters are replaced with U+FFFD.
// When encoding to ASCII, all characters that it lacks are replaced with "?".
std::string DecodeText(std::string_view bytes, Encoding encoding);
std::string EncodeText(std::string_view text, Encoding encoding);

// Detects the encoding from the byte order mark, which is removed. If there is none, uses `fallback`.
std::string DecodeByByteOrderMark(std::string bytes, Encoding fallback = Encoding::Utf8);

}
