/*
 * Formats numbers with thousands separators or as percentages. Floating-point input is first
 * stripped of noise by RoundToSignificantDigits() and then becomes a Decimal, which holds digits
 * as text, so that moving the point and cutting decimals are exact. FractionText() only cuts, so
 * code that wants rounding creates its Decimal through RoundToPlaces().
 */
#include "foundation/text/number_text.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace velmorine::StringExtension {
namespace {

constexpr int floatDigits = 7, doubleDigits = 15;  // number of significant digits kept for each type

// Removes the imprecision of floating-point numbers: 0.29f becomes 0.29 instead of 0.28999999.
double RoundToSignificantDigits(double value, int digits) {
    // Infinity and NaN become 0, because Decimal can't split text such as "inf" into digits.
    if (!std::isfinite(value)) return 0;
    // One digit stands before the point, hence `digits - 1` decimals: 0.29f with 7 digits gives
    // "2.900000e-01", which reads back as 0.29.
    const std::string text = fmt::format("{:.{}e}", value, digits - 1);
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

struct Decimal {
    std::string integerDigits, fractionDigits;
    bool isNegative;

    explicit Decimal(double value) : isNegative(value < 0) {
        integerDigits = fmt::format("{}", std::abs(value));  // the shortest text that represents exactly this number
        // An exponent, as in "1e-05", can't be split at the point, so such numbers are written
        // with fixed decimals.
        if (integerDigits.find('e') != integerDigits.npos) integerDigits = fmt::format("{:.20f}", std::abs(value));
        if (const size_t point = integerDigits.find('.'); point != integerDigits.npos)
            fractionDigits = integerDigits.substr(point + 1), integerDigits.resize(point);
    }
    // Works on the digits alone: 0.05 moved by 2 places goes from "0" and "05" to "005" and "",
    // then to "5". One integer digit is kept, so zero stays "0".
    void MoveDecimalPoint(size_t places) {
        fractionDigits.resize(std::max(fractionDigits.size(), places), '0');
        integerDigits += fractionDigits.substr(0, places);
        fractionDigits.erase(0, places);
        integerDigits.erase(0, std::min(integerDigits.find_first_not_of('0'), integerDigits.size() - 1));
    }
    // Returns the decimals with a leading decimal point, or an empty string if there are none.
    std::string FractionText(size_t places, bool fillZero) const {
        std::string text = "." + fractionDigits.substr(0, places);
        // Without `fillZero`, trailing zeros are removed. The leading point stops the search, so
        // it finds a character even in ".00".
        if (fillZero) text.resize(places + 1, '0');
        else text.resize(text.find_last_not_of('0') + 1);
        return text == "." ? "" : text;
    }
};

// Adds half a unit of the last decimal place, so that truncating the result to `places` decimals rounds the value.
// Halves are rounded away from zero.
Decimal RoundToPlaces(double value, int places) {
    // The sum is rounded again because it can be slightly off: 1.005 + 0.005 falls just below 1.01
    // and would be cut to 1.00.
    return Decimal(RoundToSignificantDigits(value + std::copysign(0.5 * std::pow(10, -places), value), doubleDigits));
}

std::string GroupThousands(bool isNegative, std::string digits) {
    // Going from right to left keeps the remaining positions valid: "1234567" gets commas at 4,
    // then at 1.
    for (int i = static_cast<int>(digits.size()) - 3; i > 0; i -= 3) digits.insert(i, 1, ',');
    return isNegative ? "-" + digits : digits;
}

std::string GroupThousands(double value, int decimalDigit) {
    const Decimal decimal = RoundToPlaces(value, std::max(decimalDigit, 0));
    const std::string fraction = decimal.FractionText(std::max(decimalDigit, 0), false);
    // A result of zero loses its sign: -0.04 with one decimal gives "0".
    return GroupThousands(decimal.isNegative && (decimal.integerDigits != "0" || !fraction.empty()),
                          decimal.integerDigits) +
           fraction;
}

// Decimals beyond `lowerDigit` are cut, not rounded: 0.999 without decimals gives "99%".
std::string FormatPercent(double rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    Decimal decimal(rate);
    decimal.MoveDecimalPoint(2);
    std::string text = decimal.isNegative && decimal.integerDigits != "0" ? "-" : "";
    text += fmt::format("{:0>{}}", decimal.integerDigits, std::max(upperFillZero, 0));
    if (lowerDigit > 0) text += decimal.FractionText(lowerDigit, lowerFillZero);
    return text.append(std::max(symbolSpacing, 0), ' ') + "%";
}

std::string FormatClampedPercent(double value) {
    if (!(value > 0)) return "0%";
    if (value > 100) return "100%";
    // The first decimal before rounding decides: 12.04 becomes "12%", while 12.96 is rounded to
    // one place and keeps its zero, as "13.0%".
    const bool hasDecimal = static_cast<int>(value * 10) % 10 != 0;
    const Decimal decimal = RoundToPlaces(value, hasDecimal);
    return decimal.integerDigits + (hasDecimal ? decimal.FractionText(1, true) : "") + "%";
}

}

std::string ToCommaSeparatedStringI(int32_t value, int digit) { return ToCommaSeparatedStringL(value, digit); }
std::string ToCommaSeparatedStringL(int64_t value, int) {
    // Negating after the conversion to unsigned also works for the lowest int64_t, whose absolute
    // value doesn't fit in int64_t.
    return GroupThousands(value < 0, std::to_string(value < 0 ? -static_cast<uint64_t>(value) : value));
}
std::string ToCommaSeparatedStringUL(uint64_t value, int) { return GroupThousands(false, std::to_string(value)); }
std::string ToCommaSeparatedStringF(float value, int, int decimalDigit) {
    return GroupThousands(RoundToSignificantDigits(value, floatDigits), decimalDigit);
}
std::string ToCommaSeparatedStringR(double value, int, int decimalDigit) {
    return GroupThousands(RoundToSignificantDigits(value, doubleDigits), decimalDigit);
}

std::string ToPercentStringF(float rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    return FormatPercent(RoundToSignificantDigits(rate, floatDigits), symbolSpacing, lowerDigit, lowerFillZero,
                         upperFillZero);
}
std::string ToPercentStringR(double rate, int symbolSpacing, int lowerDigit, bool lowerFillZero, int upperFillZero) {
    return FormatPercent(RoundToSignificantDigits(rate, doubleDigits), symbolSpacing, lowerDigit, lowerFillZero,
                         upperFillZero);
}

std::string ToPercent(int32_t value) { return fmt::format("{}%", std::clamp(value, 0, 100)); }
std::string ToPercent(uint32_t value) { return fmt::format("{}%", std::min(value, 100u)); }
std::string ToPercent(float value) { return FormatClampedPercent(RoundToSignificantDigits(value, floatDigits)); }
std::string ToPercent(double value) { return FormatClampedPercent(RoundToSignificantDigits(value, doubleDigits)); }

}
