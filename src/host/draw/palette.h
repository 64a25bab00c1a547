#pragma once
#include "host/draw/geometry.h"

#include <iterator>

namespace velmorine::host {

// The game's colours by name, with their main uses. Layouts use names such as "pink", or "pink@60" for 60 percent
// opacity.
inline constexpr struct {
    std::string_view name;
    uint32_t rgb;
} kPalette[] = {
    {"white", 0xFFFFFF},   {"black", 0x0B0A1C},     // black: for shadows, and to dim the screen
    {"night", 0x14122B},   {"dusk", 0x2B1B52},      // top and bottom colour of the background gradient
    {"surface", 0x241F45}, {"raised", 0x37306A},    // surface: dark panels; raised: elements on them
    {"paper", 0xF7F5FF},   {"lavender", 0xE4DFF7},  // paper: light panels; lavender: elements on them
    {"ink", 0x241F45},     {"mute", 0x6B6394},      // ink: text on light panels; mute: less important text there
    {"haze", 0xB9B2DC},                             // less important text on dark panels
    {"pink", 0xFF5FA2},    {"cyan", 0x4FD8FF},     {"gold", 0xFFD24A}, {"danger", 0xFF5A5F},
    {"N", 0x9AA0B5},       {"C", 0x5BC98C},        {"B", 0x4F8DFF},  // single letters: colours of the card grades
    {"A", 0xA96BFF},       {"R", 0xFF8A3D},        {"S", 0xFFD24A},
};

// For use in code, as in Palette("pink"). Unknown names don't compile.
consteval Color Palette(std::string_view name) {
    for (auto& [colorName, rgb] : kPalette)
        if (colorName == name) return {(rgb >> 16) / 255.f, (rgb >> 8 & 255) / 255.f, (rgb & 255) / 255.f, 1};
    throw "no such colour";
}

}
