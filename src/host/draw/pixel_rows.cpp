#include "host/draw/pixel_rows.h"

#include <cstring>

// In release builds for x86-64, compiles a function twice, with a faster version for processors that support AVX2.
#if defined(__x86_64__) && defined(NDEBUG)
#define FOR_EACH_PROCESSOR __attribute__((target_clones("avx2", "default")))
#else
#define FOR_EACH_PROCESSOR
#endif
#define INLINE static inline __attribute__((always_inline))

namespace velmorine::host::rows {

using EightInts = uint32_t __attribute__((ext_vector_type(8)));
using Bytes = uint8_t __attribute__((ext_vector_type(32)));
using WideBytes = uint16_t __attribute__((ext_vector_type(32)));

// Vectors are passed by reference, because passing them by value works differently with and without AVX2.
INLINE void Load(const uint32_t* pixels, WideBytes& channels) {
    Bytes bytes;
    std::memcpy(&bytes, pixels, sizeof bytes);
    channels = __builtin_convertvector(bytes, WideBytes);
}
INLINE void Store(const WideBytes& channels, uint32_t* pixels) {
    const Bytes bytes = __builtin_convertvector(channels, Bytes);
    std::memcpy(pixels, &bytes, sizeof bytes);
}
// Multiplies colour channels by factors from 0 to 255, where 255 stands for 1.
INLINE void Multiply(const WideBytes& factors, WideBytes& channels) {
    channels = channels * factors + uint16_t(128);
    channels = (channels + (channels >> 8)) >> 8;
}

INLINE void Mix(const WideBytes& a, const WideBytes& b, const EightInts& position, uint32_t* to) {
    const EightInts parts = (position >> 8 & 255) * 0x01010101;
    Bytes bytes;
    std::memcpy(&bytes, &parts, sizeof bytes);
    const WideBytes part = __builtin_convertvector(bytes, WideBytes);
    Store((a * (uint16_t(256) - part) + b * part) >> 8, to);
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* a, const uint32_t* b, uint32_t position, uint32_t step, uint32_t* to,
                            int count) {
    EightInts positions = EightInts{0, 1, 2, 3, 4, 5, 6, 7} * step + position;
    for (int i = 0; i < count; i += 8, positions += 8 * step) {
        WideBytes left, right;
        Load(a + i, left), Load(b + i, right);
        Mix(left, right, positions, to + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint64_t* pairs, uint32_t position, uint32_t step, uint32_t* to, int count) {
    EightInts positions = EightInts{0, 1, 2, 3, 4, 5, 6, 7} * step + position;
    for (int i = 0; i < count; i += 8, positions += 8 * step) {
        EightInts first, second;
        std::memcpy(&first, pairs + i, sizeof first), std::memcpy(&second, pairs + i + 4, sizeof second);
        const EightInts lefts = __builtin_shufflevector(first, second, 0, 2, 4, 6, 8, 10, 12, 14);
        const EightInts rights = __builtin_shufflevector(first, second, 1, 3, 5, 7, 9, 11, 13, 15);
        Bytes left, right;
        std::memcpy(&left, &lefts, sizeof left), std::memcpy(&right, &rights, sizeof right);
        Mix(__builtin_convertvector(left, WideBytes), __builtin_convertvector(right, WideBytes), positions, to + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* a, const uint32_t* b, uint8_t part, uint32_t* to, int count) {
    const uint16_t leftShare = 256 - part, rightShare = part;
    for (int i = 0; i < count; i += 8) {
        WideBytes left, right;
        Load(a + i, left), Load(b + i, right);
        Store((left * leftShare + right * rightShare) >> 8, to + i);
    }
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, uint32_t color, int count) {
    const uint32_t colors[] = {color, color, color, color, color, color, color, color};
    WideBytes tint, pixels;
    Load(colors, tint);
    for (int i = 0; i < count; i += 8) Load(row + i, pixels), Multiply(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, const uint32_t* colors, int count) {
    WideBytes tint, pixels;
    for (int i = 0; i < count; i += 8)
        Load(colors + i, tint), Load(row + i, pixels), Multiply(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Blend(const uint32_t* above, uint32_t* below, int count) {
    for (int i = 0; i < count; i += 8) {
        EightInts alpha;
        std::memcpy(&alpha, above + i, sizeof alpha);
        alpha >>= 24, alpha |= alpha << 8, alpha |= alpha << 16, alpha = ~alpha;
        Bytes transparency, light;
        std::memcpy(&transparency, &alpha, sizeof transparency), std::memcpy(&light, above + i, sizeof light);
        WideBytes pixels;
        Load(below + i, pixels), Multiply(__builtin_convertvector(transparency, WideBytes), pixels);
        const Bytes mixed = __builtin_elementwise_add_sat(__builtin_convertvector(pixels, Bytes), light);
        std::memcpy(below + i, &mixed, sizeof mixed);
    }
}

}
