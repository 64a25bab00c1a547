#pragma once
#include <cstdint>
#include <string>

// Formats numbers for display.
namespace velmorine::StringExtension {

// Adds thousands separators: "1,234,567". `digit` is ignored, because groups always have three digits.
std::string ToCommaSeparatedStringI(int32_t value, int digit = 3);
std::string ToCommaSeparatedStringL(int64_t value, int digit = 3);
std::string ToCommaSeparatedStringUL(uint64_t value, int digit = 3);
// Returns text such as "1,234.5", with up to `decimalDigit` decimals and no trailing zeros.
std::string ToCommaSeparatedStringF(float value, int digit, int decimalDigit);
std::string ToCommaSeparatedStringR(double value, int digit, int decimalDigit);

// Formats a fraction as a percentage: 1 becomes "100%". Truncates to `lowerDigit` decimals, and keeps trailing zeros if
// `lowerFillZero` is set. `upperFillZero` is the minimum number of digits before the decimal point, and `symbolSpacing`
// the number of spaces before "%".
std::string ToPercentStringF(float rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);
std::string ToPercentStringR(double rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);

// Formats a percentage, clamped to 0 to 100: "42%". Non-integers have one decimal: "12.3%".
std::string ToPercent(int32_t value);
std::string ToPercent(uint32_t value);
std::string ToPercent(float value);
std::string ToPercent(double value);

}
