#pragma once
#include <string>
#include <string_view>

namespace velmorine {

// How the bytes of a text that comes from elsewhere stand for its characters. The game's own texts are UTF-8.
enum class Encoding { Ascii, Utf8, Utf16, Utf16BigEndian, Utf32, Utf32BigEndian };

std::string_view NameOf(Encoding encoding);
std::string_view MarkOf(Encoding encoding);  // the bytes with which such a file begins; none for ASCII

// From and into UTF-8, a mark like any other character. What doesn't fit becomes U+FFFD, and in ASCII a "?".
std::string DecodeText(std::string_view bytes, Encoding encoding);
std::string EncodeText(std::string_view text, Encoding encoding);

// As its mark says, which is left out; without one, in the given encoding.
std::string DecodeMarkedText(std::string bytes, Encoding otherwise = Encoding::Utf8);

}
