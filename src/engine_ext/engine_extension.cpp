#include "engine_ext/engine_extension.h"

#include <charconv>
#include <cmath>

namespace velmorine::EngineExtension {

float Floor(float number, int digits) {
    const float power = std::pow(10.f, float(digits));
    return std::floor(number * power) / power;
}

host::Color32 ToColor32(uint32_t colorCode) {
    return {uint8_t(colorCode >> 24), uint8_t(colorCode >> 16), uint8_t(colorCode >> 8), uint8_t(colorCode)};
}

std::optional<host::Color32> ToColor32(std::string_view hexString) {
    uint32_t code = 0;
    const char* end = hexString.data() + hexString.size();
    const auto [parsedEnd, error] = std::from_chars(hexString.data(), end, code, 16);
    return error == std::errc() && parsedEnd == end ? std::optional(ToColor32(code)) : std::nullopt;
}

}
