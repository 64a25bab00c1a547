#pragma once
#include <cstdint>

namespace velmorine::host {

inline uint32_t Average(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    // Each variable adds up two colour channels at once. It starts with 2 per channel, so that dividing by 4 rounds to
    // the nearest number.
    uint32_t evenChannelSums = 0x20002, oddChannelSums = 0x20002;
    for (uint32_t pixel : {a, b, c, d}) evenChannelSums += pixel & 0xFF00FF, oddChannelSums += pixel >> 8 & 0xFF00FF;
    return (evenChannelSums >> 2 & 0xFF00FF) | (oddChannelSums >> 2 & 0xFF00FF) << 8;
}

inline uint32_t SwapRedAndBlue(uint32_t pixel) {
    return (pixel & 0xFF00FF00) | (pixel >> 16 & 255) | (pixel & 255) << 16;
}

}
