#include "screens/account/terms_text.h"

#include "foundation/text/utf8.h"

namespace velmorine {

// Converts an offset in UTF-16 code units to an offset in bytes.
static size_t ByteAt(std::string_view text, size_t units) {
    std::string_view rest = text;
    for (size_t passed = 0; passed < units && !rest.empty();) passed += CutCharacter(rest) > 0xFFFF ? 2 : 1;
    return text.size() - rest.size();
}

static std::string Trimmed(std::string_view text) {
    constexpr std::string_view space = " \t\r\n";
    const size_t begin = text.find_first_not_of(space);
    if (begin == text.npos) return "";
    return std::string(text.substr(begin, text.find_last_not_of(space) - begin + 1));
}

std::array<std::string, 3> CutTerms(const std::string& text) {
    const size_t third = Utf16Length(text) / 3;
    const size_t thirds[] = {ByteAt(text, third), ByteAt(text, 2 * third)};
    const auto cut = [&](size_t from, size_t to) {
        const size_t feed = text.find('\n', from);
        return feed < to ? feed : from;
    };
    const size_t first = cut(thirds[0], thirds[1]), second = cut(thirds[1], text.size());
    return {Trimmed(text.substr(0, first)), Trimmed(text.substr(first, second - first)), Trimmed(text.substr(second))};
}

}
