#pragma once
#include <cstdint>

// Rows of pixels, as a Picture has them with the alpha multiplied in. What is written is rounded up to eight pixels.
namespace velmorine::host::rows {

void Mix(const uint32_t* a, const uint32_t* b, const uint32_t* parts, uint32_t* to, int count);  // parts of b, in bytes
void Mix(const uint32_t* a, const uint32_t* b, uint8_t part, uint32_t* to, int count);
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* above, uint32_t* below, int count);  // where `above` is 0, nothing changes

}
