#pragma once
#include "host/draw/painter.h"

namespace velmorine::host {

inline constexpr int kRow = 64;  // maximum number of pixels painted at once

// A value that changes linearly across the window: `at` is its value in the lower left corner, and `x` and `y` are its
// changes per pixel.
struct Slope {
    double at = 0, x = 0, y = 0;
    double operator()(double px, double py) const { return at + x * px + y * py; }
};

// The pixels of a texture, or of a smaller copy of it, in main memory.
struct Texels {
    const uint32_t* colors = nullptr;
    const uint8_t* coverage = nullptr;  // used instead of `colors` for PixelFormat::Coverage
    int width = 0, height = 0;

    // Reads `count` pixels with bilinear filtering. The first one is at `u`, `v`, in texels; `du` and `dv` are the
    // steps to the next. `output` needs room for eight more pixels.
    void Read(double u, double v, double du, double dv, int count, uint32_t* output) const;
    Color At(Vec2 uv) const;  // a single pixel; 0,0 is the lower left corner, 1,1 the upper right one

private:
    uint32_t TexelAt(int x, int y) const;
    const uint32_t* GetRow(int y, int first, int count, uint32_t* buffer) const;
    void ReadSlanted(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* output) const;
};

// Computes a pixel for any shader after ShaderState::Solid. `uv` is a position in the sprite.
uint32_t Shade(const ShaderState& state, const Texels (&textures)[3], Vec2 uv);

}
