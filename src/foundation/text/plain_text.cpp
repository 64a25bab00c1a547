#include "foundation/text/plain_text.h"

#include "foundation/text/utf8.h"

namespace velmorine {

std::string ToPlainText(std::string_view text) {
    // An invisible character. Placed after "<", it prevents the text from being read as a tag.
    constexpr std::string_view wordJoiner = "\u2060";
    std::string plain;
    while (!text.empty()) {
        const std::string_view rest = text;
        const char32_t character = ConsumeCharacter(text);
        const bool isControl = character < 0x20 || (character >= 0x7F && character < 0xA0);
        const bool isLineBreak = character == 0x2028 || character == 0x2029;
        const bool isDirectionControl =
            (character >= 0x202A && character <= 0x202E) || (character >= 0x2066 && character <= 0x2069);
        if (isControl || isLineBreak) plain += ' ';
        else if (!isDirectionControl) plain += rest.substr(0, rest.size() - text.size());
        if (character == '<') plain += wordJoiner;
    }
    return plain;
}

}
