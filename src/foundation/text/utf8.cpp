/*
 * Decodes UTF-8 one character at a time, and uses this to convert text to UTF-16 or to count its
 * UTF-16 units without building them. Both loops end because ConsumeCharacter() always removes at
 * least one byte.
 */
#include "foundation/text/utf8.h"

namespace velmorine {

char32_t ConsumeCharacter(std::string_view& text) {
    const unsigned char firstByte = text[0];
    const size_t length = firstByte < 0x80            ? 1
                          : firstByte >> 5 == 0b110   ? 2
                          : firstByte >> 4 == 0b1110  ? 3
                          : firstByte >> 3 == 0b11110 ? 4
                                                      : 0;
    constexpr char32_t minimumForLength[] = {0, 0, 0x80, 0x800, 0x10000}, replacementCharacter = 0xFFFD;
    char32_t character = length == 1 ? firstByte : firstByte & (0x7F >> length);
    bool isValid = length && length <= text.size();
    for (size_t i = 1; isValid && i < length; ++i) {
        isValid = (text[i] & 0xC0) == 0x80;
        character = character << 6 | (text[i] & 0x3F);
    }
    // Rejects overlong forms, such as C0 80 for 0, and the surrogates D800 to DFFF, which all give
    // 0x1B when shifted by 11.
    isValid = isValid && character >= minimumForLength[length] && character <= 0x10FFFF && character >> 11 != 0x1B;
    text.remove_prefix(isValid ? length : 1);
    return isValid ? character : replacementCharacter;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    while (!text.empty()) {
        char32_t character = ConsumeCharacter(text);
        if (character >= 0x10000) {
            // Splits the character into a surrogate pair: U+1F600 leaves 0xF600, which gives D83D
            // and DE00.
            character -= 0x10000;
            units += char16_t(0xD800 | character >> 10);
            character = 0xDC00 | (character & 0x3FF);
        }
        units += char16_t(character);
    }
    return units;
}

size_t Utf16Length(std::string_view text) {
    size_t length = 0;
    while (!text.empty()) length += ConsumeCharacter(text) >= 0x10000 ? 2 : 1;
    return length;
}

}
