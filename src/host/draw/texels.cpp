#include "host/draw/texels.h"

#include "host/draw/pixel_rows.h"

#include <algorithm>
#include <cstring>

namespace velmorine::host {

static constexpr uint32_t kAllChannels = 0x01010101;
static constexpr int kMost = 4 * kRow;  // most texels of a row to interpolate at once

uint32_t Texels::Texel(int x, int y) const {
    const size_t at = size_t(std::clamp(y, 0, height - 1)) * width + std::clamp(x, 0, width - 1);
    return colors ? colors[at] : coverage[at] * kAllChannels;
}

const uint32_t* Texels::Row(int y, int first, int count, uint32_t* room) const {
    const size_t row = size_t(std::clamp(y, 0, height - 1)) * width;
    const bool isInside = first >= 0 && first + count <= width;
    if (colors && isInside && row + first + count + 8 <= size_t(width) * height) return colors + row + first;
    if (isInside && !colors)
        for (int i = 0; i < count; ++i) room[i] = coverage[row + first + i] * kAllChannels;
    else
        for (int i = 0; i < count; ++i) room[i] = Texel(first + i, y);
    return room;
}

void Texels::Read(double u, double v, double du, double dv, int count, uint32_t* to) const {
    constexpr int64_t kFar = int64_t(1) << 40;  // makes numbers below 0 round down too
    // Fixed point with 16 fractional bits. Only the upper 8 of them are used, so 128 is added to round to the nearest.
    const auto fixed = [](double number) { return int64_t(number * 65536 + 0.5 + kFar) - kFar; };
    const int64_t x = fixed(u - 0.5) + 128, y = fixed(v - 0.5) + 128, dx = fixed(du), dy = fixed(dv);
    const int64_t end = x + dx * (count - 1);
    const int first = std::min(x, end) >> 16, texels = (std::max(x, end) >> 16) + 2 - first;
    if (dy != 0 || texels > kMost) return ReadAcross(x, y, dx, dy, count, to);

    uint32_t below[kMost + 8], above[kMost + 8], mixed[kMost + 8];
    const uint32_t* row = Row(y >> 16, first, texels, below);
    if (const int part = y >> 8 & 255) {
        rows::Mix(row, Row((y >> 16) + 1, first, texels, above), part, mixed, texels);
        row = mixed;
    }
    if (dx == 65536) {
        if (const int part = x >> 8 & 255) rows::Mix(row, row + 1, part, to, count);
        else std::copy_n(row, count, to);
        return;
    }
    uint64_t pairs[kRow + 8];
    uint32_t at = x - (int64_t(first) << 16);
    const uint32_t start = at, step = dx;
    for (int i = 0; i < count; ++i, at += step) std::memcpy(&pairs[i], row + (at >> 16), sizeof *pairs);
    rows::Mix(pairs, start, step, to, count);
}

void Texels::ReadAcross(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* to) const {
    uint64_t below[kRow + 8], above[kRow + 8];
    const int64_t lastU = u + du * (count - 1), lastV = v + dv * (count - 1);
    const bool isInside = colors && std::min(u, lastU) >= 0 && std::min(v, lastV) >= 0 &&
                          std::max(u, lastU) >> 16 < width - 1 && std::max(v, lastV) >> 16 < height - 1;
    int64_t atU = u, atV = v;
    for (int i = 0; i < count; ++i, atU += du, atV += dv) {
        const int x = atU >> 16, y = atV >> 16;
        if (isInside) {
            const uint32_t* const texel = colors + size_t(y) * width + x;
            std::memcpy(&below[i], texel, sizeof *below), std::memcpy(&above[i], texel + width, sizeof *above);
        } else {
            below[i] = Texel(x, y) | uint64_t(Texel(x + 1, y)) << 32;
            above[i] = Texel(x, y + 1) | uint64_t(Texel(x + 1, y + 1)) << 32;
        }
    }
    uint32_t lower[kRow + 8], upper[kRow + 8];
    rows::Mix(below, u, du, lower, count);
    rows::Mix(above, u, du, upper, count);
    rows::Mix(lower, upper, v, dv, to, count);
}

Color Texels::At(Vec2 uv) const {
    if (!width) return {0, 0, 0, 0};
    uint32_t pixels[16];
    Read(uv.x * width, uv.y * height, 0, 0, 1, pixels);
    const uint32_t pixel = pixels[0];
    return Color32{uint8_t(pixel), uint8_t(pixel >> 8), uint8_t(pixel >> 16), uint8_t(pixel >> 24)};
}

static Color Mix(Color a, Color b, float part) {
    const auto mix = [part](float from, float to) { return from + (to - from) * part; };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

static Color ColorOf(const ShaderUse& use, const Texels (&textures)[3], Vec2 uv) {
    const auto& [first, second] = use.values;
    const auto part = [&](int index) {
        const auto& [x, y, width, height] = use.parts[index];
        return Vec2{x, y} + uv * Vec2{width, height};
    };
    const auto own = [&](Vec2 at) {
        const auto& [x, y, width, height] = use.parts[3];
        return textures[0].At(Vec2{x, y} + at * Vec2{width, height});
    };
    switch (use.shader) {
        case ShaderUse::Dissolve:
            return Mix(textures[1].At(part(1)), textures[2].At(part(2)), std::clamp(first[0], 0.f, 1.f));
        case ShaderUse::PanningMask: {
            const float alpha = own(part(0)).a;
            const Color color{first[0] * first[3], first[1] * first[3], first[2] * first[3], first[3]};
            return textures[1].At(part(1)) * color * Color{alpha, alpha, alpha, alpha};
        }
        case ShaderUse::Tiled: {
            const Vec2 at = part(0);
            return own({at.x - std::floor(at.x), at.y - std::floor(at.y)});
        }
        case ShaderUse::Sheen: {
            const Color below = own(part(0));
            const Vec2 from{first[0], first[1]}, at = from + (Vec2{second[0], second[1]} - from) * uv;
            if (at.x < 0 || at.y < 0 || at.x > 1 || at.y > 1) return below;
            const Color light = textures[1].At(at) * Color{below.a, below.a, below.a, 1};
            return {below.r + light.r - below.r * light.r, below.g + light.g - below.g * light.g,
                    below.b + light.b - below.b * light.b, below.a};
        }
        case ShaderUse::Grey: {
            const Color color = own(part(0));
            const float grey = color.r * 0.299f + color.g * 0.587f + color.b * 0.114f;
            return {grey, grey, grey, color.a};
        }
        case ShaderUse::AlphaMask: {
            const float alpha = textures[1].At(part(1)).a;
            return own(part(0)) * Color{alpha, alpha, alpha, alpha};
        }
        case ShaderUse::Rotation: {
            const Vec2 from = part(0) - Vec2{0.5f, 0.5f};
            const Vec2 at{0.5f + first[0] * from.x + first[1] * from.y, 0.5f + first[2] * from.x + first[3] * from.y};
            const bool isInside = at.x >= 0 && at.y >= 0 && at.x <= 1 && at.y <= 1;
            return isInside ? own(at) : Color{0, 0, 0, 0};
        }
        default: return {};
    }
}

uint32_t Shade(const ShaderUse& use, const Texels (&textures)[3], Vec2 uv) {
    const Color color = ColorOf(use, textures, uv);
    const auto byte = [](float part) { return uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

}
