#pragma once
#include "engine_ext/animation.h"
#include "engine_ext/hide.h"
#include "engine_ext/transforms.h"
#include "foundation/math/random.h"
#include "host/device/device.h"

#include <fmt/core.h>

#include <optional>
#include <string_view>

namespace velmorine::EngineExtension {

inline void Quit() { host::Device::mustQuit = true; }
inline int Random(int count) { return SystemExtension::RandomRange(0, count); }  // returns a number from 0 to count - 1
float Floor(float number, int decimalPlaces);

// Converts a colour code such as 0xFF8000FF (red, green, blue, alpha). The second function takes the code as a hex
// string without "0x" and returns std::nullopt if the string is invalid.
host::Color32 ToColor32(uint32_t colorCode);
std::optional<host::Color32> ToColor32(std::string_view hexString);

template <class Map> std::string ToPrettyString(const Map& map) {  // returns text such as {"a":"1", "b":"2"}
    std::string text;
    for (auto& [key, value] : map) text += fmt::format("{}\"{}\":\"{}\"", text.empty() ? "" : ", ", key, value);
    return "{" + text + "}";
}

}
