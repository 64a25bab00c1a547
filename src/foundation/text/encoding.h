#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// Encodings of text files. The game itself uses UTF-8.
enum class Encoding { Ascii, Utf8, Utf16, Utf16BigEndian, Utf32, Utf32BigEndian };

std::string_view NameOf(Encoding encoding);
// Returns the bytes at the start of a file that identify its encoding; empty for ASCII.
std::string_view ByteOrderMarkOf(Encoding encoding);

// These functions convert text to and from UTF-8. Invalid characters become U+FFFD, and characters that ASCII lacks
// become "?". With Encoding::Utf8, the text is returned unchanged.
std::string DecodeText(std::string_view bytes, Encoding encoding);
std::string EncodeText(std::string_view text, Encoding encoding);

// Detects the encoding from the byte order mark, which is removed. Without one, uses `fallback`.
std::string DecodeByByteOrderMark(std::string bytes, Encoding fallback = Encoding::Utf8);

}
