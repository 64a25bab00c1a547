#pragma once
#include <cstdint>

// Operations on rows of pixels. They process eight pixels at a time, so each buffer needs room for `count` pixels,
// rounded up to a multiple of eight.
namespace velmorine::host::rows {

// Mixes two rows. `weightB` is the weight of `rowB` in 1/256.
void Mix(const uint32_t* rowA, const uint32_t* rowB, uint8_t weightB, uint32_t* output, int count);
// Mixes two rows with a separate weight of `rowB` for each pixel: the fractional part of the pixel's position.
// Positions start at `firstPosition` and increase by `step`. Both are fixed-point numbers with 16 fractional bits.
void Mix(const uint32_t* rowA, const uint32_t* rowB, uint32_t firstPosition, uint32_t step, uint32_t* output,
         int count);
// Like above, but the two rows are stored in pairs: the lower half of each element is a pixel of the first row, and the
// upper half one of the second.
void Mix(const uint64_t* pairs, uint32_t firstPosition, uint32_t step, uint32_t* output, int count);
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* source, uint32_t* target, int count);  // draws `source` over `target`

}
