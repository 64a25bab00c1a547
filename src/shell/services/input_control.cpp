/*
 * Checks text against a list of character ranges. Open() converts the ranges from hexadecimal text
 * to numbers, and Filtering() then tests each character with IsVaild() and keeps those that pass.
 */
#include "shell/services/input_control.h"

#include "foundation/text/utf8.h"
#include "records/asset/reference.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace velmorine {

struct CharRange {
    int min = 0, max = 0;
};
// No value means that everything is allowed, whereas an empty list would reject every character.
static std::optional<std::vector<CharRange>> allowedRanges;

// Expects digits without a prefix: "AC00" gives 44032. Text that doesn't start with a hexadecimal
// digit gives 0.
static int ParseHex(const std::string& text) {
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number, 16);
    return number;
}

void InputControl::Open() {
    allowedRanges.emplace();
    for (auto& row : network::Storage<int16_t, InputCharRangeData>::Values())
        allowedRanges->push_back({ParseHex(row.min), ParseHex(row.max)});
}

void InputControl::Close() { allowedRanges.reset(); }
bool InputControl::IsOpened() { return allowedRanges.has_value(); }

bool InputControl::IsVaild(int charNum) {
    const auto contains = [charNum](const CharRange& range) { return range.min <= charNum && charNum <= range.max; };
    return !allowedRanges || std::ranges::any_of(*allowedRanges, contains);
}

std::string InputControl::Filtering(std::string_view text) {
    std::string allowedText;
    while (!text.empty()) {
        std::string_view remainingText = text;
        ConsumeCharacter(remainingText);
        const std::string_view character = text.substr(0, text.size() - remainingText.size());
        // A character outside the basic plane has two UTF-16 units, such as D83D and DE00 for
        // U+1F600, and is kept only if both are allowed.
        if (std::ranges::all_of(ToUtf16(character), IsVaild)) allowedText += character;
        text = remainingText;
    }
    return allowedText;
}

}
