#pragma once
#include <cstdint>

// Operations on rows of pixels. They process eight pixels at a time, so the size of each buffer must be rounded up to a
// multiple of eight.
namespace velmorine::host::rows {

// Mixes two rows. `weightB` is the weight of `rowB`, in 1/256.
void Mix(const uint32_t* rowA, const uint32_t* rowB, uint8_t weightB, uint32_t* output, int count);
// Mixes two rows with a different weight of `rowB` for each pixel: the fractional part of `firstPosition`, which
// increases by `step` per pixel. Both are fixed-point numbers with 16 fractional bits.
void Mix(const uint32_t* rowA, const uint32_t* rowB, uint32_t firstPosition, uint32_t step, uint32_t* output,
         int count);
// Mixes two rows that are stored in pairs: each element has a pixel of one row in its lower half, and of the other in
// its upper half.
void Mix(const uint64_t* pairs, uint32_t firstPosition, uint32_t step, uint32_t* output, int count);
void Tint(uint32_t* row, uint32_t color, int count);
void Tint(uint32_t* row, const uint32_t* colors, int count);
void Blend(const uint32_t* above, uint32_t* below, int count);  // draws `above` over `below`

}
