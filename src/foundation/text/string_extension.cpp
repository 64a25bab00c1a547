/*
 * Checks, formats and converts text such as email addresses, passwords, zero-filled numbers, JSON,
 * paths and dates. The functions share no state; the Append functions write to a string that the
 * caller owns and return it, so that calls can be chained. ToLong() undoes ToZeroFilledString(),
 * and ToYYYY_MM_DD() relies on the check in IsYYYY_MM_DD() before it extracts digits at fixed
 * positions.
 */
#include "foundation/text/string_extension.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/utf8.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

namespace velmorine::StringExtension {

static bool IsLowerCaseLetterOrDigit(char c) { return (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9'); }

bool IsValidEmail(std::string_view value) {
    constexpr std::string_view symbols = "!#$%&'*+/=?^_`{|}~-";
    for (size_t atPosition = value.find('@', 1); atPosition != value.npos;
         atPosition = value.find('@', atPosition + 1)) {
        if (!IsLowerCaseLetterOrDigit(value[atPosition - 1]) && symbols.find(value[atPosition - 1]) == symbols.npos)
            continue;
        size_t labelEnd = atPosition + 1;  // end of the domain's first part, which follows the "@"
        while (labelEnd < value.size() && (IsLowerCaseLetterOrDigit(value[labelEnd]) || value[labelEnd] == '-'))
            ++labelEnd;
        const bool isLabelValid =
            labelEnd > atPosition + 1 && value[atPosition + 1] != '-' && value[labelEnd - 1] != '-';
        const bool hasNextLabel =
            labelEnd + 1 < value.size() && value[labelEnd] == '.' && IsLowerCaseLetterOrDigit(value[labelEnd + 1]);
        if (isLabelValid && hasNextLabel) return true;
    }
    return false;
}

bool IsValidPasswrod(std::string_view value) {
    if (value.empty()) return false;
    // Visible ASCII characters and "¥" are allowed. A space isn't, as it comes just before "!".
    while (!value.empty())
        if (const char32_t c = ConsumeCharacter(value); (c < '!' || c > '~') && c != U'¥') return false;
    return true;
}

bool IsValidLength(std::string_view value, int min, int max) {
    const auto length = static_cast<int64_t>(Utf16Length(value));
    return min <= length && length <= max;
}

std::string GetUnicodeString(std::string_view text) {
    std::string escapedText;
    for (char16_t unit : ToUtf16(text)) escapedText += fmt::format("\\u{:04x}", static_cast<unsigned>(unit));
    return escapedText;
}

std::string ToZeroFilledString(int64_t value, int digitCount, std::optional<int64_t> prefix, bool isStrict) {
    const auto toAbsoluteDigits = [](int64_t number) {
        return std::to_string(number < 0 ? -static_cast<uint64_t>(number) : number);
    };
    const std::string prefixDigits = prefix ? toAbsoluteDigits(*prefix) : "", valueDigits = toAbsoluteDigits(value);
    // The sign isn't counted. For -42 with 5 digits and the prefix 7, this is 5 - (1 + 2) = 2.
    const int zeroCount = digitCount - static_cast<int>(prefixDigits.size() + valueDigits.size());
    if (zeroCount < 0 && isStrict) throw std::out_of_range(fmt::format("VALUE:{}, DIGIT_COUNT:{}", value, digitCount));
    return (value < 0 || prefix.value_or(0) < 0 ? "-" : "") + prefixDigits + std::string(std::max(zeroCount, 0), '0') +
           valueDigits;
}

int64_t ToLong(std::string_view zeroFilledString, int trimCount) {
    const bool isNegative = zeroFilledString.starts_with('-');
    // The sign is removed along with the digits: trimming 1 digit from "-70042" leaves "0042".
    if (trimCount >= 1)
        zeroFilledString.remove_prefix(std::min(zeroFilledString.size(), static_cast<size_t>(trimCount) + isNegative));
    const int64_t number = ParseInteger<int64_t>(zeroFilledString).value_or(0);
    // If nothing was trimmed, the parsed number already has its sign, so only a positive one is
    // negated.
    return isNegative && number > 0 ? -number : number;
}

std::string FormatJson(std::string_view text) {
    std::string formattedText;
    int indent = 0;
    bool inString = false, isEscaped = false;
    for (char c : text) {
        const bool isOpeningBracket = c == '{' || c == '[', isClosingBracket = c == '}' || c == ']';
        // A closing bracket goes on a new line one level further out, so the indent drops before
        // it is written.
        if (!inString && isClosingBracket) {
            if (--indent < 0) throw std::invalid_argument("closing bracket without an opening one");
            AppendIndent(formattedText += '\n', indent);
        }
        formattedText += c;
        // `isEscaped` still describes the previous character here, so it is updated afterwards.
        // After two backslashes it is false again, and a quote ends the string.
        if (c == '"' && !isEscaped) inString = !inString;
        isEscaped = c == '\\' && !isEscaped;
        if (inString) continue;
        if (isOpeningBracket) ++indent;
        if (isOpeningBracket || c == ',') AppendIndent(formattedText += '\n', indent);
        if (c == ':') formattedText += ' ';
    }
    return formattedText;
}

std::string& AppendIndent(std::string& builder, int indent) { return builder.append(4 * std::max(indent, 0), ' '); }
std::string& AppendIndentText(std::string& builder, int indent, std::string_view text) {
    return AppendIndent(builder, indent) += text;
}
// The brace is written at the old level, which is raised afterwards. Closing lowers the level
// first, so both braces line up.
std::string& AppendOpenBrace(std::string& builder, int& indent) { return AppendIndentText(builder, indent++, "{"); }
std::string& AppendOpenArray(std::string& builder, int& indent) { return AppendIndentText(builder, indent++, "["); }
std::string& AppendCloseBrace(std::string& builder, int& indent) { return AppendIndentText(builder, --indent, "}"); }
std::string& AppendCloseArray(std::string& builder, int& indent) { return AppendIndentText(builder, --indent, "]"); }

std::string NormalizePath(std::string_view path, bool isDir) {
    std::string normalizedPath = std::filesystem::current_path();
    if (!path.empty())
        // An absolute `path` replaces the current folder.
        normalizedPath = std::filesystem::path(normalizedPath) / path;
    // Runs after joining, so it covers the current folder too. Parts such as ".." stay in the
    // path.
    std::replace(normalizedPath.begin(), normalizedPath.end(), '\\', '/');
    if (isDir && !normalizedPath.ends_with('/')) normalizedPath += '/';
    return normalizedPath;
}

std::string_view TrimChar(std::string_view text, char character) {
    // The minimum of two characters keeps a lone `character` from counting as both ends.
    const bool isEnclosed = text.size() >= 2 && text.front() == character && text.back() == character;
    return isEnclosed ? text.substr(1, text.size() - 2) : text;
}

std::string LossString(std::string_view text, int maxLength) {
    std::string_view remainingText = text;
    for (int unitCount = 0; !remainingText.empty();) {
        std::string_view followingText = remainingText;
        // `remainingText` still starts with the character being counted, so a cut falls before it
        // and never splits it. The "..." isn't counted in `maxLength`.
        unitCount += ConsumeCharacter(followingText) >= 0x10000 ? 2 : 1;
        if (unitCount > maxLength) return std::string(text.substr(0, text.size() - remainingText.size())) + "...";
        remainingText = followingText;
    }
    return std::string(text);
}

std::string ToCheckFileSize(std::string_view value, std::string_view str1, std::string_view str2) {
    const size_t start = value.find(str1), end = value.find(str2);
    if (start == value.npos || end == value.npos || end < start) return "";
    return std::string(value.substr(start, end - start));
}

int IntPow(int x, unsigned pow) {
    unsigned result = 1;  // unsigned, because signed overflow is undefined behaviour
    // Squares the factor once per bit of `pow`: for 5, which is 101 in binary, x and x^4 are
    // multiplied. A power of 0 gives 1.
    for (unsigned factor = x; pow; pow >>= 1, factor *= factor)
        if (pow & 1) result *= factor;
    return result;
}

int ExtractInt(std::string_view value, size_t start, size_t count) {
    // Subtracting, instead of adding `start` and `count`, keeps huge values from wrapping around.
    if (start > value.size() || count > value.size() - start)
        throw std::out_of_range("ExtractInt: the range exceeds the text");
    unsigned number = 0;
    // A skipped character still takes a decimal place: "1a3" gives 103.
    for (char c : value.substr(start, count)) number = number * 10 + (c >= '1' && c <= '9' ? c - '0' : 0);
    return number;
}

std::string YYYY_MM_DD::ToString() const { return fmt::format("{:04}.{:02}.{:02}", Year, Month, Day); }

bool IsYYYY_MM_DD(std::string_view value) {
    constexpr std::string_view pattern = "0000.00.00";
    const auto matches = [](char c, char expected) { return expected == '0' ? c >= '0' && c <= '9' : c == expected; };
    // Also compares the lengths, so the fixed positions below exist and hold digits.
    if (!std::equal(value.begin(), value.end(), pattern.begin(), pattern.end(), matches)) return false;
    const int month = ExtractInt(value, 5, 2), day = ExtractInt(value, 8, 2);
    return month >= 1 && month <= 12 && day >= 1 && day <= 31;
}

YYYY_MM_DD ToYYYY_MM_DD(std::string_view value) {
    if (!IsYYYY_MM_DD(value)) return {};
    return {ExtractInt(value, 0, 4), ExtractInt(value, 5, 2), ExtractInt(value, 8, 2)};
}

// Must be called inside a catch block, because the member Except takes the current exception.
// ToArray() passes the number of values parsed so far as `index`, which is the position of the
// failed part.
ToArrayFailedException::ToArrayFailedException(size_t index, std::string_view part, std::string_view text,
                                               const std::exception& error)
    : std::runtime_error(fmt::format("INDEX:{}, SPLIT:{}, STR:{},\nEXCEPT:{}", index, part, text, error.what())),
      Index(index),
      Split(part),
      Str(text) {}

}
