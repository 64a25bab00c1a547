/*
 * Rounds numbers down and unpacks colour codes.
 */
#include "engine_ext/engine_extension.h"

#include <charconv>
#include <cmath>

namespace velmorine::EngineExtension {

// Rounds towards negative infinity: Floor(-1.25f, 1) gives -1.3.
float Floor(float number, int decimalPlaces) {
    const float powerOfTen = std::pow(10.f, float(decimalPlaces));
    return std::floor(number * powerOfTen) / powerOfTen;
}

host::Color32 ToColor32(uint32_t colorCode) {
    return {uint8_t(colorCode >> 24), uint8_t(colorCode >> 16), uint8_t(colorCode >> 8), uint8_t(colorCode)};
}

std::optional<host::Color32> ToColor32(std::string_view hexString) {
    uint32_t colorCode = 0;
    const char* end = hexString.data() + hexString.size();
    const auto [parsedEnd, error] = std::from_chars(hexString.data(), end, colorCode, 16);
    // The whole string must be used up, so "12G" is invalid. Short strings fill the low bytes:
    // "FF" gives red, green and blue 0 and alpha 255.
    return error == std::errc() && parsedEnd == end ? std::optional(ToColor32(colorCode)) : std::nullopt;
}

}
