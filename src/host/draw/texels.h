#pragma once
#include "host/draw/painter.h"

namespace velmorine::host {

inline constexpr int kMaxRowLength = 64;  // maximum number of pixels per call of Texels::Read()

// A value that changes linearly across the window. `atOrigin` is its value in the lower left corner; `stepX` and
// `stepY` are its changes per pixel.
struct LinearFunction {
    double atOrigin = 0, stepX = 0, stepY = 0;
    double operator()(double x, double y) const { return atOrigin + stepX * x + stepY * y; }
};

// The pixels of a texture in main memory.
struct Texels {
    const uint32_t* colors = nullptr;
    const uint8_t* coverage = nullptr;  // used instead of `colors` if the texture only stores opacity
    int width = 0, height = 0;

    // Reads `count` interpolated texels, starting at `u`, `v` and moving by `du`, `dv` each time (all in texels).
    // `output` needs room for eight more than `count`.
    void Read(double u, double v, double du, double dv, int count, uint32_t* output) const;
    Color At(Vec2 uv) const;  // returns a single pixel; 0,0 is the lower left corner, and 1,1 the upper right

private:
    uint32_t TexelAt(int x, int y) const;
    const uint32_t* GetRow(int y, int firstX, int count, uint32_t* buffer) const;
    void ReadSlanted(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* output) const;
};

// Computes the colour of a pixel for a special shader, such as Dissolve. `uv` is the position in the sprite.
uint32_t ShadePixel(const ShaderState& state, const Texels (&textures)[3], Vec2 uv);

}
