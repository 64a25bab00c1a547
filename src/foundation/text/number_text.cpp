#include "foundation/text/number_text.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace velmorine::StringExtension {
namespace {

constexpr int floatDigits = 7, doubleDigits = 15;  // significant decimal digits

// Removes the rounding error of the binary format: 0.29f becomes 0.29, not 0.28999999.
double Meant(double value, int digits) {
    if (!std::isfinite(value)) return 0;
    const std::string text = fmt::format("{:.{}e}", value, digits - 1);
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

struct Decimal {
    std::string whole, part;
    bool negative;

    explicit Decimal(double value) : negative(value < 0) {
        whole = fmt::format("{}", std::abs(value));  // the shortest text that converts back to the same number
        if (whole.find('e') != whole.npos) whole = fmt::format("{:.20f}", std::abs(value));
        if (const size_t point = whole.find('.'); point != whole.npos)
            part = whole.substr(point + 1), whole.resize(point);
    }
    void MovePoint(size_t places) {
        part.resize(std::max(part.size(), places), '0');
        whole += part.substr(0, places);
        part.erase(0, places);
        whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size() - 1));
    }
    std::string Decimals(size_t places, bool fillZero) const {  // including the point; empty without decimals
        std::string text = "." + part.substr(0, places);
        if (fillZero) text.resize(places + 1, '0');
        else text.resize(text.find_last_not_of('0') + 1);
        return text == "." ? "" : text;
    }
};

// Halves are rounded away from zero.
Decimal Round(double value, int places) {
    return Decimal(Meant(value + std::copysign(0.5 * std::pow(10, -places), value), doubleDigits));
}

std::string Group(bool negative, std::string digits) {
    for (int i = static_cast<int>(digits.size()) - 3; i > 0; i -= 3) digits.insert(i, 1, ',');
    return negative ? "-" + digits : digits;
}

std::string Group(double value, int decimalDigit) {
    const Decimal decimal = Round(value, std::max(decimalDigit, 0));
    const std::string decimals = decimal.Decimals(std::max(decimalDigit, 0), false);
    return Group(decimal.negative && (decimal.whole != "0" || !decimals.empty()), decimal.whole) + decimals;
}

std::string Percent(double rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    Decimal decimal(rate);
    decimal.MovePoint(2);
    std::string text = decimal.negative && decimal.whole != "0" ? "-" : "";
    text += fmt::format("{:0>{}}", decimal.whole, std::max(upperFillZero, 0));
    if (lowerDigit > 0) text += decimal.Decimals(lowerDigit, lowerFillZero);
    return text.append(std::max(symbolSpacing, 0), ' ') + "%";
}

std::string Clamped(double value) {
    if (!(value > 0)) return "0%";
    if (value > 100) return "100%";
    const bool hasDecimal = static_cast<int>(value * 10) % 10 != 0;
    const Decimal decimal = Round(value, hasDecimal);
    return decimal.whole + (hasDecimal ? decimal.Decimals(1, true) : "") + "%";
}

}

std::string ToCommaSeparatedStringI(int32_t value, int digit) { return ToCommaSeparatedStringL(value, digit); }
std::string ToCommaSeparatedStringL(int64_t value, int) {
    return Group(value < 0, std::to_string(value < 0 ? -static_cast<uint64_t>(value) : value));
}
std::string ToCommaSeparatedStringUL(uint64_t value, int) { return Group(false, std::to_string(value)); }
std::string ToCommaSeparatedStringF(float value, int, int decimalDigit) {
    return Group(Meant(value, floatDigits), decimalDigit);
}
std::string ToCommaSeparatedStringR(double value, int, int decimalDigit) {
    return Group(Meant(value, doubleDigits), decimalDigit);
}

std::string ToPercentStringF(float rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    return Percent(Meant(rate, floatDigits), symbolSpacing, lowerDigit, lowerFillZero, upperFillZero);
}
std::string ToPercentStringR(double rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    return Percent(Meant(rate, doubleDigits), symbolSpacing, lowerDigit, lowerFillZero, upperFillZero);
}

std::string ToPercent(int32_t value) { return fmt::format("{}%", std::clamp(value, 0, 100)); }
std::string ToPercent(uint32_t value) { return fmt::format("{}%", std::min(value, 100u)); }
std::string ToPercent(float value) { return Clamped(Meant(value, floatDigits)); }
std::string ToPercent(double value) { return Clamped(Meant(value, doubleDigits)); }

}
