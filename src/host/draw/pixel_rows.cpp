/*
 * Mixes, tints and blends rows of 32-bit pixels with vector code, eight pixels per step. Channels
 * are widened from 8 to 16 bits before they are multiplied, so that products fit, and narrowed to
 * bytes again afterwards. No state is kept between calls. A last group that is only partly needed
 * is still read and written whole.
 */
#include "host/draw/pixel_rows.h"

#include <cstring>

// In release builds for x86-64, also compiles a faster version of a function for processors that support AVX2.
#if defined(__x86_64__) && defined(NDEBUG)
#define FOR_EACH_PROCESSOR __attribute__((target_clones("avx2", "default")))
#else
#define FOR_EACH_PROCESSOR
#endif
// Inlining puts the helpers into each processor-specific copy of their callers, so they are
// compiled for its instruction set.
#define INLINE static inline __attribute__((always_inline))

namespace velmorine::host::rows {

using EightInts = uint32_t __attribute__((ext_vector_type(8)));
using Bytes = uint8_t __attribute__((ext_vector_type(32)));
using WideBytes = uint16_t __attribute__((ext_vector_type(32)));

// Vectors are passed by reference, because the calling convention for passing them by value depends on the instruction
// set.
INLINE void Load(const uint32_t* pixels, WideBytes& channels) {
    Bytes bytes;
    std::memcpy(&bytes, pixels, sizeof bytes);
    channels = __builtin_convertvector(bytes, WideBytes);
}
INLINE void Store(const WideBytes& channels, uint32_t* pixels) {
    const Bytes bytes = __builtin_convertvector(channels, Bytes);
    std::memcpy(pixels, &bytes, sizeof bytes);
}
// Multiplies colour channels by factors from 0 to 255, where 255 means 1.
INLINE void Multiply(const WideBytes& factors, WideBytes& channels) {
    // These two lines divide the product by 255 with rounding and never exceed 16 bits. The
    // largest case, 255 * 255 + 128 = 65153, becomes 65153 + 254 = 65407, and shifting that by 8
    // gives 255 again.
    channels = channels * factors + uint16_t(128);
    channels = (channels + (channels >> 8)) >> 8;
}

INLINE void Mix(const WideBytes& pixelsA, const WideBytes& pixelsB, const EightInts& positions, uint32_t* output) {
    // Takes the upper 8 of the 16 fractional bits and copies them to all four channels. Position
    // 0x18000 gives 0x80, or half of each row. The whole part is dropped, so the caller must
    // already have chosen the right pixels.
    const EightInts packedWeights = (positions >> 8 & 255) * 0x01010101;
    Bytes weightBytes;
    std::memcpy(&weightBytes, &packedWeights, sizeof weightBytes);
    const WideBytes weightsB = __builtin_convertvector(weightBytes, WideBytes);
    // The two weights add up to 256, so the sum is at most 255 * 256 = 65280 and fits into 16
    // bits.
    Store((pixelsA * (uint16_t(256) - weightsB) + pixelsB * weightsB) >> 8, output);
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* rowA, const uint32_t* rowB, uint32_t firstPosition, uint32_t step,
                            uint32_t* output, int count) {
    // Positions may wrap around in 32 bits, because only their fractional bits are used.
    EightInts positions = EightInts{0, 1, 2, 3, 4, 5, 6, 7} * step + firstPosition;
    for (int i = 0; i < count; i += 8, positions += 8 * step) {
        WideBytes pixelsA, pixelsB;
        Load(rowA + i, pixelsA), Load(rowB + i, pixelsB);
        Mix(pixelsA, pixelsB, positions, output + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint64_t* pairs, uint32_t firstPosition, uint32_t step, uint32_t* output, int count) {
    EightInts positions = EightInts{0, 1, 2, 3, 4, 5, 6, 7} * step + firstPosition;
    for (int i = 0; i < count; i += 8, positions += 8 * step) {
        EightInts firstPairs, secondPairs;
        std::memcpy(&firstPairs, pairs + i, sizeof firstPairs),
            std::memcpy(&secondPairs, pairs + i + 4, sizeof secondPairs);
        // On a little-endian processor, even elements are the lower halves of the pairs and odd
        // ones the upper halves.
        const EightInts packedA = __builtin_shufflevector(firstPairs, secondPairs, 0, 2, 4, 6, 8, 10, 12, 14);
        const EightInts packedB = __builtin_shufflevector(firstPairs, secondPairs, 1, 3, 5, 7, 9, 11, 13, 15);
        Bytes pixelsA, pixelsB;
        std::memcpy(&pixelsA, &packedA, sizeof pixelsA), std::memcpy(&pixelsB, &packedB, sizeof pixelsB);
        Mix(__builtin_convertvector(pixelsA, WideBytes), __builtin_convertvector(pixelsB, WideBytes), positions,
            output + i);
    }
}

FOR_EACH_PROCESSOR void Mix(const uint32_t* rowA, const uint32_t* rowB, uint8_t weightB, uint32_t* output, int count) {
    // Weight 0 returns `rowA` unchanged, while 255 still leaves 1/256 of it.
    const uint16_t factorA = 256 - weightB, factorB = weightB;
    for (int i = 0; i < count; i += 8) {
        WideBytes pixelsA, pixelsB;
        Load(rowA + i, pixelsA), Load(rowB + i, pixelsB);
        Store((pixelsA * factorA + pixelsB * factorB) >> 8, output + i);
    }
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, uint32_t color, int count) {
    const uint32_t repeatedColor[] = {color, color, color, color, color, color, color, color};
    WideBytes tint, pixels;
    Load(repeatedColor, tint);
    for (int i = 0; i < count; i += 8) Load(row + i, pixels), Multiply(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Tint(uint32_t* row, const uint32_t* colors, int count) {
    WideBytes tint, pixels;
    for (int i = 0; i < count; i += 8)
        Load(colors + i, tint), Load(row + i, pixels), Multiply(tint, pixels), Store(pixels, row + i);
}

FOR_EACH_PROCESSOR void Blend(const uint32_t* source, uint32_t* target, int count) {
    for (int i = 0; i < count; i += 8) {
        EightInts packedInverseAlphas;
        std::memcpy(&packedInverseAlphas, source + i, sizeof packedInverseAlphas);
        // Turns each pixel into four copies of 255 minus its alpha. Alpha 0x40 becomes 0x40404040,
        // then 0xBFBFBFBF.
        packedInverseAlphas >>= 24, packedInverseAlphas |= packedInverseAlphas << 8,
            packedInverseAlphas |= packedInverseAlphas << 16, packedInverseAlphas = ~packedInverseAlphas;
        Bytes inverseAlphaBytes, sourceBytes;
        std::memcpy(&inverseAlphaBytes, &packedInverseAlphas, sizeof inverseAlphaBytes),
            std::memcpy(&sourceBytes, source + i, sizeof sourceBytes);
        WideBytes pixels;
        Load(target + i, pixels), Multiply(__builtin_convertvector(inverseAlphaBytes, WideBytes), pixels);
        // The source is added as it is, so its colours must already be multiplied by its alpha.
        // Saturation keeps sums above 255 from wrapping around to dark values. A source pixel of 0
        // leaves the target unchanged.
        const Bytes blendedBytes = __builtin_elementwise_add_sat(__builtin_convertvector(pixels, Bytes), sourceBytes);
        std::memcpy(target + i, &blendedBytes, sizeof blendedBytes);
    }
}

}
