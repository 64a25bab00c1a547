/*
 * Samples textures in main memory with bilinear filtering. Read converts positions to fixed point,
 * then either blends two whole texel rows and resamples the result horizontally, or passes rotated
 * and strongly shrunk rows to ReadSlanted, which gathers four texels per pixel. Positions outside
 * the image repeat its edge texels. ShadePixel covers the special shaders one pixel at a time, in
 * floating point, with Texels::At as its source of samples.
 */
#include "host/draw/texels.h"

#include "host/draw/pixel_rows.h"

#include <algorithm>
#include <cstring>

namespace velmorine::host {

// Multiplying a coverage byte by this copies it to all four channels: 0x80 becomes 0x80808080,
// which is white premultiplied by the coverage.
static constexpr uint32_t kRepeatInAllBytes = 0x01010101;
static constexpr int kMaxTexels = 4 * kMaxRowLength;  // for longer rows, the texels of each pixel are read separately

uint32_t Texels::TexelAt(int x, int y) const {
    const size_t index = size_t(std::clamp(y, 0, height - 1)) * width + std::clamp(x, 0, width - 1);
    return colors ? colors[index] : coverage[index] * kRepeatInAllBytes;
}

// Returns either a pointer into the image or `buffer`, so callers must use the result and not
// assume that `buffer` was filled.
const uint32_t* Texels::GetRow(int y, int firstX, int count, uint32_t* buffer) const {
    const size_t rowStart = size_t(std::clamp(y, 0, height - 1)) * width;
    const bool isInside = firstX >= 0 && firstX + count <= width;
    // The image can only be used directly if 8 more texels follow the row in memory, like the 8
    // spare entries of the buffers. In a 100 x 100 image, 92 texels from the start of the last row
    // still qualify, but 93 are copied.
    if (colors && isInside && rowStart + firstX + count + 8 <= size_t(width) * height)
        return colors + rowStart + firstX;
    if (isInside && !colors)
        for (int i = 0; i < count; ++i) buffer[i] = coverage[rowStart + firstX + i] * kRepeatInAllBytes;
    else
        for (int i = 0; i < count; ++i) buffer[i] = TexelAt(firstX + i, y);
    return buffer;
}

// `count` must be at least 1 and at most `kMaxRowLength`, because the local arrays have that size.
void Texels::Read(double u, double v, double du, double dv, int count, uint32_t* output) const {
    // Added before truncating and subtracted afterwards, so that negative numbers are rounded correctly, too.
    constexpr int64_t kRoundingOffset = int64_t(1) << 40;
    // Converts a number to fixed point with 16 fractional bits.
    const auto toFixedPoint = [](double number) {
        // Converting to an integer cuts off towards zero. For -1.25, the sum before the offset is
        // -81919.5, which would become -81919; with the offset it becomes the correct -81920.
        return int64_t(number * 65536 + 0.5 + kRoundingOffset) - kRoundingOffset;
    };
    // Texel centres lie at half numbers, so subtracting 0.5 makes the integer part the left or
    // lower texel of the pair to blend. Adding 128 rounds the 8-bit fraction that is extracted
    // later. For u = 2.75, x is 147584, which means texel 2 and fraction 64 of 256.
    const int64_t x = toFixedPoint(u - 0.5) + 128, y = toFixedPoint(v - 0.5) + 128, dx = toFixedPoint(du),
                  dy = toFixedPoint(dv);
    const int64_t lastX = x + dx * (count - 1);
    // Taking the minimum and maximum allows for a negative `dx`. The 2 includes the last texel
    // itself and its right neighbour: 10 unscaled pixels from texel 0 need 11 texels.
    const int firstTexel = std::min(x, lastX) >> 16, texelCount = (std::max(x, lastX) >> 16) + 2 - firstTexel;
    if (dy != 0 || texelCount > kMaxTexels) return ReadSlanted(x, y, dx, dy, count, output);

    uint32_t lower[kMaxTexels + 8], upper[kMaxTexels + 8], mixed[kMaxTexels + 8];
    const uint32_t* row = GetRow(y >> 16, firstTexel, texelCount, lower);
    // `y` is the same for the whole row, so a single fraction is enough. If it is 0, the upper row
    // isn't read at all.
    if (const int fraction = y >> 8 & 255) {
        rows::Mix(row, GetRow((y >> 16) + 1, firstTexel, texelCount, upper), fraction, mixed, texelCount);
        row = mixed;
    }
    // Without scaling, all pixels have the same horizontal fraction, so blending the row with
    // itself shifted by one texel is enough.
    if (dx == 65536) {
        if (const int fraction = x >> 8 & 255) rows::Mix(row, row + 1, fraction, output, count);
        else std::copy_n(row, count, output);
        return;
    }
    uint64_t pairs[kMaxRowLength + 8];
    // Relative to `firstTexel`, positions are never negative and fit into 32 bits. A negative `dx`
    // wraps around in `step`, but the additions wrap as well and still give the right positions.
    uint32_t position = x - (int64_t(firstTexel) << 16);
    const uint32_t start = position, step = dx;
    // Copies a texel and its right neighbour at once, the same pair that ReadSlanted builds.
    for (int i = 0; i < count; ++i, position += step) std::memcpy(&pairs[i], row + (position >> 16), sizeof *pairs);
    rows::Mix(pairs, start, step, output, count);
}

void Texels::ReadSlanted(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* output) const {
    uint64_t lowerPairs[kMaxRowLength + 8], upperPairs[kMaxRowLength + 8];
    const int64_t lastU = u + du * (count - 1), lastV = v + dv * (count - 1);
    // Positions change linearly, so checking both ends covers the whole row. The last column and
    // row are excluded because the neighbours to the right and above are read too. Coverage
    // textures take the slower path, where TexelAt expands and clamps each texel.
    const bool isInside = colors && std::min(u, lastU) >= 0 && std::min(v, lastV) >= 0 &&
                          std::max(u, lastU) >> 16 < width - 1 && std::max(v, lastV) >> 16 < height - 1;
    int64_t currentU = u, currentV = v;
    for (int i = 0; i < count; ++i, currentU += du, currentV += dv) {
        const int x = currentU >> 16, y = currentV >> 16;
        if (isInside) {
            const uint32_t* const texel = colors + size_t(y) * width + x;
            std::memcpy(&lowerPairs[i], texel, sizeof *lowerPairs),
                std::memcpy(&upperPairs[i], texel + width, sizeof *upperPairs);
        } else {
            lowerPairs[i] = TexelAt(x, y) | uint64_t(TexelAt(x + 1, y)) << 32;
            upperPairs[i] = TexelAt(x, y + 1) | uint64_t(TexelAt(x + 1, y + 1)) << 32;
        }
    }
    uint32_t lowerRow[kMaxRowLength + 8], upperRow[kMaxRowLength + 8];
    // Both rows use the same horizontal fractions. The vertical fraction can differ from pixel to
    // pixel, so the last step receives `v` and `dv`.
    rows::Mix(lowerPairs, u, du, lowerRow, count);
    rows::Mix(upperPairs, u, du, upperRow, count);
    rows::Mix(lowerRow, upperRow, v, dv, output, count);
}

Color Texels::At(Vec2 uv) const {
    // Texels without an image have a width of 0 and count as transparent, which also keeps TexelAt
    // from clamping to an empty range.
    if (!width) return {0, 0, 0, 0};
    // One texel is needed, plus the 8 spare entries that Read requires.
    uint32_t pixels[16];
    Read(uv.x * width, uv.y * height, 0, 0, 1, pixels);
    const uint32_t pixel = pixels[0];
    return Color32{uint8_t(pixel), uint8_t(pixel >> 8), uint8_t(pixel >> 16), uint8_t(pixel >> 24)};
}

static Color Mix(Color a, Color b, float fraction) {
    const auto mixChannel = [fraction](float from, float to) { return from + (to - from) * fraction; };
    return {mixChannel(a.r, b.r), mixChannel(a.g, b.g), mixChannel(a.b, b.b), mixChannel(a.a, b.a)};
}

// `parts[0]` to `parts[2]` each map `uv` to a position for one texture. `parts[3]` then maps a
// position within the sprite to the sprite's area in `textures[0]`. The meaning of the values
// depends on the shader.
static Color ComputeColor(const ShaderState& state, const Texels (&textures)[3], Vec2 uv) {
    const auto& [firstValues, secondValues] = state.values;
    const auto textureUv = [&](int index) {
        const auto& [x, y, width, height] = state.parts[index];
        return Vec2{x, y} + uv * Vec2{width, height};
    };
    const auto spriteColor = [&](Vec2 position) {
        const auto& [x, y, width, height] = state.parts[3];
        return textures[0].At(Vec2{x, y} + position * Vec2{width, height});
    };
    switch (state.shader) {
        case ShaderState::Dissolve:
            return Mix(textures[1].At(textureUv(1)), textures[2].At(textureUv(2)),
                       std::clamp(firstValues[0], 0.f, 1.f));
        // The sprite only contributes its alpha. The colour in the values isn't premultiplied, so
        // its channels are multiplied by its alpha first: 1, 0.5, 0 with alpha 0.5 becomes 0.5,
        // 0.25, 0.
        case ShaderState::PanningMask: {
            const float alpha = spriteColor(textureUv(0)).a;
            const Color color{firstValues[0] * firstValues[3], firstValues[1] * firstValues[3],
                              firstValues[2] * firstValues[3], firstValues[3]};
            return textures[1].At(textureUv(1)) * color * Color{alpha, alpha, alpha, alpha};
        }
        case ShaderState::Tiled: {
            const Vec2 position = textureUv(0);
            // Wraps before `parts[3]` is applied, so the sprite's own area repeats and not the
            // whole texture. 2.25 becomes 0.25, and -0.25 becomes 0.75.
            return spriteColor({position.x - std::floor(position.x), position.y - std::floor(position.y)});
        }
        case ShaderState::Sheen: {
            const Color below = spriteColor(textureUv(0));
            const Vec2 from{firstValues[0], firstValues[1]},
                position = from + (Vec2{secondValues[0], secondValues[1]} - from) * uv;
            if (position.x < 0 || position.y < 0 || position.x > 1 || position.y > 1) return below;
            // Scaling the light by the sprite's alpha keeps transparent places dark. The sum minus
            // the product brightens without exceeding 1: 0.5 and 0.5 give 0.75.
            const Color light = textures[1].At(position) * Color{below.a, below.a, below.a, 1};
            return {below.r + light.r - below.r * light.r, below.g + light.g - below.g * light.g,
                    below.b + light.b - below.b * light.b, below.a};
        }
        case ShaderState::Grey: {
            const Color color = spriteColor(textureUv(0));
            const float grey = color.r * 0.299f + color.g * 0.587f + color.b * 0.114f;
            return {grey, grey, grey, color.a};
        }
        case ShaderState::AlphaMask: {
            const float alpha = textures[1].At(textureUv(1)).a;
            return spriteColor(textureUv(0)) * Color{alpha, alpha, alpha, alpha};
        }
        case ShaderState::Rotation: {
            const Vec2 from = textureUv(0) - Vec2{0.5f, 0.5f};
            // The values form a 2 x 2 matrix applied around the centre. It leads from the drawn
            // pixel to the place to read: with 0, 1, -1, 0, the pixel at 0.75, 0.5 reads 0.5,
            // 0.25.
            const Vec2 position{0.5f + firstValues[0] * from.x + firstValues[1] * from.y,
                                0.5f + firstValues[2] * from.x + firstValues[3] * from.y};
            const bool isInside = position.x >= 0 && position.y >= 0 && position.x <= 1 && position.y <= 1;
            return isInside ? spriteColor(position) : Color{0, 0, 0, 0};
        }
        default: return {};
    }
}

uint32_t ShadePixel(const ShaderState& state, const Texels (&textures)[3], Vec2 uv) {
    const Color color = ComputeColor(state, textures, uv);
    // Clamping keeps a channel from spilling into the next one when they are packed. 0.5 becomes
    // 128.
    const auto toByte = [](float value) { return uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    return toByte(color.r) | toByte(color.g) << 8 | toByte(color.b) << 16 | toByte(color.a) << 24;
}

}
