#pragma once
#include <cstdint>
#include <string>

// Numbers as the player reads them.
namespace velmorine::StringExtension {

// "1,234,567": groups are always of three, whatever the pattern asks for with `digit`.
std::string ToCommaSeparatedStringI(int32_t value, int digit = 3);
std::string ToCommaSeparatedStringL(int64_t value, int digit = 3);
std::string ToCommaSeparatedStringUL(uint64_t value, int digit = 3);
// "1,234.5": up to `decimalDigit` decimals, without zeros at their end.
std::string ToCommaSeparatedStringF(float value, int digit, int decimalDigit);
std::string ToCommaSeparatedStringR(double value, int digit, int decimalDigit);

// A rate of 1 as "100%", cut to `lowerDigit` decimals. Their zeros at the end go unless `lowerFillZero`; the whole part
// is filled up to `upperFillZero` digits; `symbolSpacing` spaces stand before the sign.
std::string ToPercentStringF(float rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);
std::string ToPercentStringR(double rate, int symbolSpacing = 0, int lowerDigit = 0, bool lowerFillZero = false,
                             int upperFillZero = 0);

// A percentage, held to 0 to 100: "42%", and "12.3%" where a first decimal counts.
std::string ToPercent(int32_t value);
std::string ToPercent(uint32_t value);
std::string ToPercent(float value);
std::string ToPercent(double value);

}
