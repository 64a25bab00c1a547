#include "shell/text_format.h"

#include "foundation/text/number_text.h"
#include "foundation/text/parse_integer.h"

#include <fmt/core.h>

#include <optional>

namespace velmorine {

static double AsReal(const FormatValue& value) {
    const auto* whole = std::get_if<int64_t>(&value);
    return whole ? double(*whole) : std::get<double>(value);
}

static std::optional<std::string> Format(const FormatValue& value, std::string_view how) {
    if (how.empty()) return std::visit([](auto& plain) { return fmt::format("{}", plain); }, value);
    if (std::holds_alternative<std::string>(value)) return {};
    if (how.starts_with("0.#") && how.find_first_not_of('#', 2) == how.npos) {
        const std::string text = fmt::format("{:.{}f}", AsReal(value), how.size() - 2);
        const size_t last = text.find_last_not_of('0');
        return text.substr(0, text[last] == '.' ? last : last + 1);
    }
    const auto digits = how.size() == 2 ? ParseInteger(how.substr(1)) : std::nullopt;
    if (!digits) return {};
    switch (how[0] | 0x20) {
        case 'f': return fmt::format("{:.{}f}", AsReal(value), *digits);
        case 'd': return fmt::format("{:0{}}", int64_t(AsReal(value)), *digits);
        case 'n': return StringExtension::ToCommaSeparatedStringL(int64_t(AsReal(value)));
        default: return {};
    }
}

std::string FormatText(std::string_view text, const std::vector<FormatValue>& values) {
    std::string result;
    while (!text.empty()) {
        const size_t open = std::min(text.find('{'), text.size()), close = text.find('}', open);
        result += text.substr(0, open);
        if (close == text.npos) return result += text.substr(open);
        const std::string_view place = text.substr(open + 1, close - open - 1);
        const size_t colon = std::min(place.find(':'), place.size());
        const auto index = ParseInteger(place.substr(0, colon));
        const auto value = index && *index >= 0 && size_t(*index) < values.size()
                               ? Format(values[*index], place.substr(std::min(colon + 1, place.size())))
                               : std::nullopt;
        result += value ? *value : text.substr(open, close - open + 1);
        text.remove_prefix(close + 1);
    }
    return result;
}

}
