#include "foundation/text/encoding.h"

#include "foundation/text/utf8.h"

#include <cstdint>
#include <iterator>

namespace velmorine {
namespace {

using namespace std::string_view_literals;

constexpr struct {
    std::string_view name, byteOrderMark;
    size_t unitSize = 1;  // size of a code unit in bytes
    bool isBigEndian = false;
} kEncodings[] = {{"us-ascii", ""},
                  {"utf-8", "\xEF\xBB\xBF"},
                  {"utf-16", "\xFF\xFE", 2},
                  {"utf-16BE", "\xFE\xFF", 2, true},
                  {"utf-32", "\xFF\xFE\0\0"sv, 4},
                  {"utf-32BE", "\0\0\xFE\xFF"sv, 4, true}};

constexpr char32_t kReplacementCharacter = 0xFFFD;

void AppendCharacter(std::string& text, char32_t character) {
    if (character >> 11 == 0x1B || character > 0x10FFFF) character = kReplacementCharacter;
    const int continuationByteCount = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    text += continuationByteCount ? char(0xFF00 >> (continuationByteCount + 1) | character >> 6 * continuationByteCount)
                                  : char(character);
    for (int i = continuationByteCount; i-- > 0;) text += char(0x80 | (character >> 6 * i & 0x3F));
}

}

std::string_view NameOf(Encoding encoding) { return kEncodings[int(encoding)].name; }
std::string_view ByteOrderMarkOf(Encoding encoding) { return kEncodings[int(encoding)].byteOrderMark; }

std::string DecodeText(std::string_view bytes, Encoding encoding) {
    if (encoding == Encoding::Utf8) return std::string(bytes);
    const auto& [name, byteOrderMark, unitSize, isBigEndian] = kEncodings[int(encoding)];
    std::string text;
    char32_t highSurrogate = 0;  // first half of a UTF-16 surrogate pair; 0 if there is none
    for (; !bytes.empty(); bytes.remove_prefix(std::min(unitSize, bytes.size()))) {
        char32_t unit = 0;
        for (size_t i = 0; i < unitSize && i < bytes.size(); ++i)
            unit |= char32_t(uint8_t(bytes[i])) << 8 * (isBigEndian ? unitSize - 1 - i : i);
        if (bytes.size() < unitSize || (encoding == Encoding::Ascii && unit > 127)) unit = kReplacementCharacter;
        const bool isHighSurrogate = unitSize == 2 && unit >> 10 == 0x36,
                   isLowSurrogate = unitSize == 2 && unit >> 10 == 0x37;
        if (highSurrogate && isLowSurrogate) unit = 0x10000 + ((highSurrogate & 0x3FF) << 10 | (unit & 0x3FF));
        else if (highSurrogate) AppendCharacter(text, kReplacementCharacter);
        highSurrogate = isHighSurrogate ? unit : 0;
        if (!isHighSurrogate) AppendCharacter(text, unit);
    }
    if (highSurrogate) AppendCharacter(text, kReplacementCharacter);
    return text;
}

std::string EncodeText(std::string_view text, Encoding encoding) {
    if (encoding == Encoding::Utf8) return std::string(text);
    const auto& [name, byteOrderMark, unitSize, isBigEndian] = kEncodings[int(encoding)];
    std::string bytes;
    const auto appendUnit = [&](char32_t unit) {
        for (size_t i = 0; i < unitSize; ++i) bytes += char(unit >> 8 * (isBigEndian ? unitSize - 1 - i : i));
    };
    if (unitSize == 2)
        for (const char16_t unit : ToUtf16(text)) appendUnit(unit);
    while (unitSize != 2 && !text.empty()) {
        const char32_t character = ConsumeCharacter(text);
        appendUnit(encoding == Encoding::Ascii && character > 127 ? U'?' : character);
    }
    return bytes;
}

std::string DecodeByByteOrderMark(std::string bytes, Encoding fallback) {
    // Utf32 must be checked before Utf16, because its byte order mark starts with the same bytes.
    for (int i = std::size(kEncodings) - 1; i > 0; --i) {
        const std::string_view byteOrderMark = kEncodings[i].byteOrderMark;
        if (bytes.starts_with(byteOrderMark))
            return DecodeText(std::string_view(bytes).substr(byteOrderMark.size()), Encoding(i));
    }
    return fallback == Encoding::Utf8 ? std::move(bytes) : DecodeText(bytes, fallback);
}

}
