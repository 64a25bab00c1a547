/*
 * Copies text character by character, turning control characters and line separators into spaces,
 * dropping characters that change the text direction and adding an invisible one after each "<".
 */
#include "foundation/text/plain_text.h"

#include "foundation/text/utf8.h"

namespace velmorine {

std::string ToPlainText(std::string_view text) {
    // An invisible character. After "<", it prevents the text from being parsed as a tag.
    constexpr std::string_view wordJoiner = "\u2060";
    std::string plainText;
    while (!text.empty()) {
        const std::string_view remainingText = text;
        const char32_t character = ConsumeCharacter(text);
        const bool isControl = character < 0x20 || (character >= 0x7F && character < 0xA0);
        const bool isLineBreak = character == 0x2028 || character == 0x2029;
        const bool isDirectionControl =
            (character >= 0x202A && character <= 0x202E) || (character >= 0x2066 && character <= 0x2069);
        // ConsumeCharacter() has shortened `text`, so the difference in size is the character's
        // length in bytes.
        if (isControl || isLineBreak) plainText += ' ';
        else if (!isDirectionControl) plainText += remainingText.substr(0, remainingText.size() - text.size());
        if (character == '<') plainText += wordJoiner;
    }
    return plainText;
}

}
