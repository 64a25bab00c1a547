#pragma once
#include "host/draw/painter.h"

namespace velmorine::host {

inline constexpr int kMaxRowLength = 64;  // maximum number of pixels per call of Texels::Read()

// A value that changes linearly from pixel to pixel. `atOrigin` is its value in the lower left corner; `stepX` and
// `stepY` are the changes per pixel to the right and upwards.
struct LinearFunction {
    double atOrigin = 0, stepX = 0, stepY = 0;
    double operator()(double x, double y) const { return atOrigin + stepX * x + stepY * y; }
};

// The pixels of a texture in main memory.
struct Texels {
    const uint32_t* colors = nullptr;
    const uint8_t* coverage = nullptr;  // used instead of `colors` if the texture only stores opacity
    int width = 0, height = 0;

    // Reads `count` interpolated texels. Starts at `u`, `v` and moves by `du`, `dv` each time, all in texels. `output`
    // needs room for `count` + 8 texels.
    void Read(double u, double v, double du, double dv, int count, uint32_t* output) const;
    Color At(Vec2 uv) const;  // returns the interpolated colour at a point, from 0,0 (lower left) to 1,1 (upper right)

private:
    uint32_t TexelAt(int x, int y) const;
    const uint32_t* GetRow(int y, int firstX, int count, uint32_t* buffer) const;
    void ReadSlanted(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* output) const;
};

// Computes the colour of a pixel for a special shader, such as Dissolve. `uv` is the position in the sprite, from 0,0
// to 1,1.
uint32_t ShadePixel(const ShaderState& state, const Texels (&textures)[3], Vec2 uv);

}
