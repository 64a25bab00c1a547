#pragma once
#include "host/draw/painter.h"

namespace velmorine::host {

inline constexpr int kRow = 64;  // the most pixels that are painted in one go

// A value that changes evenly over the window: as it is in its corner, and how much more in each pixel to the right and
// above.
struct Slope {
    double at = 0, x = 0, y = 0;
    double operator()(double px, double py) const { return at + x * px + y * py; }
};

// What is read of a texture: one of its copies, in memory.
struct Texels {
    const uint32_t* colors = nullptr;
    const uint8_t* coverage = nullptr;  // in place of colours
    int width = 0, height = 0;

    // `count` pixels of a row, each between its four nearest texels. The place of the first one is in texels; `to` has
    // room for eight more.
    void Read(double u, double v, double du, double dv, int count, uint32_t* to) const;
    Color At(Vec2 uv) const;  // one of them; 0,0 is the lower left corner, 1,1 the upper right one

private:
    uint32_t Texel(int x, int y) const;
    const uint32_t* Row(int y, int first, int count, uint32_t* room) const;
    void ReadAcross(int64_t u, int64_t v, int64_t du, int64_t dv, int count, uint32_t* to) const;
};

// The pixels of a shader that is more than a copy. `uv` is a place in the sprite.
uint32_t Shade(const ShaderUse& use, const Texels (&textures)[3], Vec2 uv);

}
