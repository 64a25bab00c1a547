#include "host/draw/pixel_rows.h"

#include <cstring>

// Compiles a function twice: for all processors, and a faster version for those with AVX2.
#if defined(__x86_64__) && defined(NDEBUG)
#define FOR_EACH_PROCESSOR __attribute__((target_clones("avx2", "default")))
#else
#define FOR_EACH_PROCESSOR
#endif
#define INLINE static inline __attribute__((always_inline))

namespace velmorine::host::rows {

using Eight = uint32_t __attribute__((ext_vector_type(8)));
using Bytes = uint8_t __attribute__((ext_vector_type(32)));
using Wide = uint16_t __attribute__((ext_vector_type(32)));

// Vectors are passed by reference, because passing them by value works differently with and without AVX2.
INLINE void Load(const uint32_t* from, Wide& to) {
    Bytes bytes;
    std::memcpy(&bytes, from, sizeof bytes);
    to = __builtin_convertvector(bytes, Wide);
}
INLINE void Store(const Wide& from, uint32_t* to) {
    const Bytes bytes = __builtin_convertvector(from, Bytes);
    std::memcpy(to, &bytes, sizeof bytes);
}
INLINE void Times(const Wide& b, Wide& a) {  // multiplies two numbers from 0 to 255, where 255 stands for 1
    a = a * b + uint16_t(128);
    a = (a + (a >> 8)) >> 8;
}

INLINE void Mix(const Wide& a, const Wide& b, const Eight& at, uint32_t* to) {
    const Eight parts = (at >> 8 & 255) * 0x01010101;
    Bytes bytes;
    std::memcpy(&bytes, &parts, sizeof bytes);
    const Wide part = __builtin_convertvector(bytes, Wide);
    Store((a * (uint16_t(256) - part) + b * part) >> 8, to);
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* a, const uint32_t* b, uint32_t at, uint32_t step, uint32_t* to, int count) {
    Eight ats = Eight{0, 1, 2, 3, 4, 5, 6, 7} * step + at;
    for (int i = 0; i < count; i += 8, ats += 8 * step) {
        Wide left, right;
        Load(a + i, left), Load(b + i, right);
        Mix(left, right, ats, to + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint64_t* pairs, uint32_t at, uint32_t step, uint32_t* to, int count) {
    Eight ats = Eight{0, 1, 2, 3, 4, 5, 6, 7} * step + at;
    for (int i = 0; i < count; i += 8, ats += 8 * step) {
        Eight first, second;
        std::memcpy(&first, pairs + i, sizeof first), std::memcpy(&second, pairs + i + 4, sizeof second);
        const Eight lefts = __builtin_shufflevector(first, second, 0, 2, 4, 6, 8, 10, 12, 14);
        const Eight rights = __builtin_shufflevector(first, second, 1, 3, 5, 7, 9, 11, 13, 15);
        Bytes left, right;
        std::memcpy(&left, &lefts, sizeof left), std::memcpy(&right, &rights, sizeof right);
        Mix(__builtin_convertvector(left, Wide), __builtin_convertvector(right, Wide), ats, to + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* a, const uint32_t* b, uint8_t part, uint32_t* to, int count) {
    const uint16_t ofLeft = 256 - part, ofRight = part;
    for (int i = 0; i < count; i += 8) {
        Wide left, right;
        Load(a + i, left), Load(b + i, right);
        Store((left * ofLeft + right * ofRight) >> 8, to + i);
    }
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, uint32_t color, int count) {
    const uint32_t colors[] = {color, color, color, color, color, color, color, color};
    Wide tint, pixels;
    Load(colors, tint);
    for (int i = 0; i < count; i += 8) Load(row + i, pixels), Times(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, const uint32_t* colors, int count) {
    Wide tint, pixels;
    for (int i = 0; i < count; i += 8)
        Load(colors + i, tint), Load(row + i, pixels), Times(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Blend(const uint32_t* above, uint32_t* below, int count) {
    for (int i = 0; i < count; i += 8) {
        Eight alpha;
        std::memcpy(&alpha, above + i, sizeof alpha);
        alpha >>= 24, alpha |= alpha << 8, alpha |= alpha << 16, alpha = ~alpha;
        Bytes left, light;
        std::memcpy(&left, &alpha, sizeof left), std::memcpy(&light, above + i, sizeof light);
        Wide pixels;
        Load(below + i, pixels), Times(__builtin_convertvector(left, Wide), pixels);
        const Bytes mixed = __builtin_elementwise_add_sat(__builtin_convertvector(pixels, Bytes), light);
        std::memcpy(below + i, &mixed, sizeof mixed);
    }
}

}
