/*
 * Walks a text from left to right and swaps its placeholders for formatted values. FormatText()
 * splits each placeholder at its colon into an index and a format, and FormatPlaceholder() returns
 * the value as text, or std::nullopt to leave the placeholder as it stands. Inserted values aren't
 * scanned again, so braces inside them have no effect.
 */
#include "shell/text_format.h"

#include "foundation/text/number_text.h"
#include "foundation/text/parse_integer.h"

#include <fmt/core.h>

#include <optional>

namespace velmorine {

static double ToDouble(const FormatValue& value) {
    const auto* integer = std::get_if<int64_t>(&value);
    return integer ? double(*integer) : std::get<double>(value);
}

static std::optional<std::string> FormatPlaceholder(const FormatValue& value, std::string_view format) {
    if (format.empty()) return std::visit([](auto& content) { return fmt::format("{}", content); }, value);
    if (std::holds_alternative<std::string>(value)) return {};
    if (format.starts_with("0.#") && format.find_first_not_of('#', 2) == format.npos) {
        // The precision is the number of # signs: 2.5 with "0.##" becomes "2.50" and then "2.5".
        // There is at least one, so the decimal point stops the trimming before the zeros of 100.
        const std::string text = fmt::format("{:.{}f}", ToDouble(value), format.size() - 2);
        const size_t lastDigit = text.find_last_not_of('0');
        return text.substr(0, text[lastDigit] == '.' ? lastDigit : lastDigit + 1);
    }
    const auto digitCount = format.size() == 2 ? ParseInteger(format.substr(1)) : std::nullopt;
    if (!digitCount) return {};
    switch (format[0] | 0x20) {
        case 'f': return fmt::format("{:.{}f}", ToDouble(value), *digitCount);
        case 'd': return fmt::format("{:0{}}", int64_t(ToDouble(value)), *digitCount);
        case 'n': return StringExtension::ToCommaSeparatedStringL(int64_t(ToDouble(value)));
        default: return {};
    }
}

std::string FormatText(std::string_view text, const std::vector<FormatValue>& values) {
    std::string formattedText;
    while (!text.empty()) {
        const size_t openBrace = std::min(text.find('{'), text.size()), closeBrace = text.find('}', openBrace);
        formattedText += text.substr(0, openBrace);
        if (closeBrace == text.npos) return formattedText += text.substr(openBrace);
        const std::string_view placeholder = text.substr(openBrace + 1, closeBrace - openBrace - 1);
        const size_t colon = std::min(placeholder.find(':'), placeholder.size());
        const auto index = ParseInteger(placeholder.substr(0, colon));
        // Without a colon, colon + 1 would lie past the end of the placeholder and substr() would
        // throw.
        const auto value =
            index && *index >= 0 && size_t(*index) < values.size()
                ? FormatPlaceholder(values[*index], placeholder.substr(std::min(colon + 1, placeholder.size())))
                : std::nullopt;
        formattedText += value ? *value : text.substr(openBrace, closeBrace - openBrace + 1);
        text.remove_prefix(closeBrace + 1);
    }
    return formattedText;
}

}
