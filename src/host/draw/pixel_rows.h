#pragma once
#include <cstdint>

// Operations on rows of premultiplied pixels. They process eight pixels at a time, so all buffers need room for a
// multiple of eight.
namespace velmorine::host::rows {

void Mix(const uint32_t* a, const uint32_t* b, uint8_t share, uint32_t* to,
         int count);  // `share`: share of b, in 256ths
// The same with a different share for each pixel: the fraction of `at`, which has 16 fractional bits and grows by
// `step`.
void Mix(const uint32_t* a, const uint32_t* b, uint32_t at, uint32_t step, uint32_t* to, int count);
void Mix(const uint64_t* pairs, uint32_t at, uint32_t step, uint32_t* to, int count);  // lower half of each pair: a
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* above, uint32_t* below, int count);  // pixels of `above` that are 0 change nothing

}
