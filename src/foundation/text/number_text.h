#pragma once
#include <cstdint>
#include <string>

namespace velmorine::StringExtension {

// Returns text such as "1,234,567". `digit` has no effect.
std::string ToCommaSeparatedStringI(int32_t value, int digit = 3);
std::string ToCommaSeparatedStringL(int64_t value, int digit = 3);
std::string ToCommaSeparatedStringUL(uint64_t value, int digit = 3);
// Returns text such as "1,234.5", with at most `decimalDigit` decimals.
std::string ToCommaSeparatedStringF(float value, int digit, int decimalDigit);
std::string ToCommaSeparatedStringR(double value, int digit, int decimalDigit);

// Returns a fraction as a percentage, such as "100%" for 1. `lowerDigit` is the maximum number of decimals,
// `upperFillZero` the minimum number of digits before them, and `symbolSpacing` the number of spaces before "%".
std::string ToPercentStringF(float rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);
std::string ToPercentStringR(double rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);

// Returns text such as "42%" or "12.3%". Values are clamped to the range from 0 to 100.
std::string ToPercent(int32_t value);
std::string ToPercent(uint32_t value);
std::string ToPercent(float value);
std::string ToPercent(double value);

}
