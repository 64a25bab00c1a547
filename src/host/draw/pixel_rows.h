#pragma once
#include <cstdint>

// Operations on rows of premultiplied pixels. They process eight pixels at a time, so all buffers need room for a
// multiple of eight.
namespace velmorine::host::rows {

void Mix(const uint32_t* a, const uint32_t* b, uint8_t share, uint32_t* to,
         int count);  // `share`: share of b, in 256ths
// Mixes two rows with a different share for each pixel: the fractional part of `at`, a fixed-point number with 16
// fractional bits that increases by `step`.
void Mix(const uint32_t* a, const uint32_t* b, uint32_t at, uint32_t step, uint32_t* to, int count);
// Mixes rows whose pixels are stored in pairs: a in the lower half, b in the upper half.
void Mix(const uint64_t* pairs, uint32_t at, uint32_t step, uint32_t* to, int count);
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* above, uint32_t* below, int count);  // pixels of `above` that are 0 change nothing

}
