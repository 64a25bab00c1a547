#pragma once
#include <cstdint>
#include <string>

// Formats numbers for display.
namespace velmorine::StringExtension {

// "1,234,567". `digit` is ignored: groups always have three digits.
std::string ToCommaSeparatedStringI(int32_t value, int digit = 3);
std::string ToCommaSeparatedStringL(int64_t value, int digit = 3);
std::string ToCommaSeparatedStringUL(uint64_t value, int digit = 3);
// "1,234.5", with up to `decimalDigit` decimals and no trailing zeros.
std::string ToCommaSeparatedStringF(float value, int digit, int decimalDigit);
std::string ToCommaSeparatedStringR(double value, int digit, int decimalDigit);

// Formats a rate, where 1 is "100%", and truncates it to `lowerDigit` decimals. `lowerFillZero` keeps trailing zeros,
// `upperFillZero` is the minimum number of digits before the decimal point, and `symbolSpacing` the number of spaces
// before "%".
std::string ToPercentStringF(float rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);
std::string ToPercentStringR(double rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);

// Formats a percentage, limited to 0 to 100: "42%". Fractions have one decimal: "12.3%".
std::string ToPercent(int32_t value);
std::string ToPercent(uint32_t value);
std::string ToPercent(float value);
std::string ToPercent(double value);

}
