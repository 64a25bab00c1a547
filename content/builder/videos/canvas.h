#pragma once
#include "host/draw/picture.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmorine::content {

// Red, green and blue, 1 as bright as a screen gets; more is light that blinds a little. In sprites the last is what
// they cover.
using Light = float __attribute__((vector_size(16)));
Light ReadLight(std::string_view color);  // "#FF5FA2"

struct Spot {
    double x = 0, y = 0;
};

// A picture that stands in the light of a stage: painted once, then moved, turned and lit anew in every frame.
class Sprite {
public:
    Sprite(const std::string& png, std::string_view name);
    const Sprite& For(double shownHeight) const;  // itself, or a smaller copy, which has no jagged edges at that size

    int width = 0, height = 0;
    std::vector<Light> pixels;  // row 0 is the top; the colours are multiplied by what they cover
    std::vector<float> rim;     // where light from behind and above catches it

private:
    Sprite() = default;
    std::vector<Sprite> half_;  // a copy of half its size, or none
};

struct Placing {
    Spot foot;  // where the middle of its lower edge stands
    double height = 0, turn = 0;
    bool isMirrored = false;
};

// One frame of a film. Row 0 is the top.
class Canvas {
public:
    Canvas(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}
    int width, height;
    std::vector<Light> pixels;

    void Fill(Light top, Light bottom);
    void Glow(Spot at, double radius, Light color);                  // soft, added to what is there
    void Beam(Spot from, double angle, double spread, Light color);  // from the ceiling down; 0 is straight
    void Box(Spot middle, double width, double height, Light color, double strength = 1);
    void Line(Spot from, Spot to, double thickness, Light color);  // of light
    void Paint(const Sprite& sprite, const Placing& placing, Light lit, Light rim);
    void Enlarge(const Canvas& small);  // fills it with a smaller one
};

}
