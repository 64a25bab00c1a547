/*
 * Divides a text into three parts of similar length, measured in UTF-16 code units but cut at byte
 * offsets.
 */
#include "screens/account/terms_text.h"

#include "foundation/text/utf8.h"

namespace velmorine {

// Converts an offset in UTF-16 code units to a byte offset in UTF-8 text.
static size_t ToByteOffset(std::string_view text, size_t utf16Offset) {
    std::string_view remainingText = text;
    // If the offset falls in the middle of a character that takes two units, the loop goes past
    // it, so a character is never split.
    for (size_t consumedUnits = 0; consumedUnits < utf16Offset && !remainingText.empty();)
        consumedUnits += ConsumeCharacter(remainingText) > 0xFFFF ? 2 : 1;
    return text.size() - remainingText.size();
}

static std::string Trim(std::string_view text) {
    constexpr std::string_view whitespace = " \t\r\n";
    const size_t begin = text.find_first_not_of(whitespace);
    if (begin == text.npos) return "";
    return std::string(text.substr(begin, text.find_last_not_of(whitespace) - begin + 1));
}

std::array<std::string, 3> SplitLegalText(const std::string& text) {
    // The division rounds down and the last part gets the remainder: 11 units give cuts at 3 and
    // 6.
    const size_t partLength = Utf16Length(text) / 3;
    const size_t idealCuts[] = {ToByteOffset(text, partLength), ToByteOffset(text, 2 * partLength)};
    const auto findCut = [&](size_t idealCut, size_t searchEnd) {
        // If there is no line break, find returns npos, the largest size_t, so the comparison
        // fails and the ideal cut is kept.
        const size_t lineBreak = text.find('\n', idealCut);
        return lineBreak < searchEnd ? lineBreak : idealCut;
    };
    // The first search ends at the second ideal cut, so firstCut can't exceed secondCut and the
    // subtraction below can't wrap around.
    const size_t firstCut = findCut(idealCuts[0], idealCuts[1]), secondCut = findCut(idealCuts[1], text.size());
    return {Trim(text.substr(0, firstCut)), Trim(text.substr(firstCut, secondCut - firstCut)),
            Trim(text.substr(secondCut))};
}

}
