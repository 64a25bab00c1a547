#pragma once
#include <cstdint>

// Rows of pixels, as a Picture has them with the alpha multiplied in. What is written is rounded up to eight pixels.
namespace velmorine::host::rows {

void Mix(const uint32_t* a, const uint32_t* b, uint8_t part, uint32_t* to, int count);  // the part of b, in 256ths
// The same with other parts for each pixel: those of `at`, with 16 bits behind the point, which grows by `step`.
void Mix(const uint32_t* a, const uint32_t* b, uint32_t at, uint32_t step, uint32_t* to, int count);
void Mix(const uint64_t* pairs, uint32_t at, uint32_t step, uint32_t* to, int count);  // a in the lower half
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* above, uint32_t* below, int count);  // where `above` is 0, nothing changes

}
