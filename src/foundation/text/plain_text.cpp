#include "foundation/text/plain_text.h"

#include "foundation/text/utf8.h"

namespace velmorine {

std::string PlainText(std::string_view written) {
    constexpr std::string_view joiner = "\u2060";  // invisible word joiner: keeps "<" from starting a tag
    std::string plain;
    while (!written.empty()) {
        const std::string_view rest = written;
        const char32_t letter = CutCharacter(written);
        const bool isControl = letter < 0x20 || (letter >= 0x7F && letter < 0xA0);
        const bool breaksLine = letter == 0x2028 || letter == 0x2029;
        const bool turnsLine = (letter >= 0x202A && letter <= 0x202E) || (letter >= 0x2066 && letter <= 0x2069);
        if (isControl || breaksLine) plain += ' ';
        else if (!turnsLine) plain += rest.substr(0, rest.size() - written.size());
        if (letter == '<') plain += joiner;
    }
    return plain;
}

}
