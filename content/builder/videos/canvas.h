#pragma once
#include "host/draw/picture.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmorine::content {

// RGB values, plus the opacity in sprites. 1 is the maximum brightness of a screen, which lights may exceed.
using Light = float __attribute__((vector_size(16)));
Light ParseColor(std::string_view color);  // parses a colour such as "#FF5FA2"

struct Point {
    double x = 0, y = 0;
};

// An image that can be placed, rotated and lit differently in each frame.
class Sprite {
public:
    Sprite(const std::string& png, std::string_view name);
    // Returns the smallest copy that is roughly as tall as `shownHeight` or taller. Shrinking a much larger one would
    // cause aliasing.
    const Sprite& SmallestCopyFor(double shownHeight) const;

    int width = 0, height = 0;
    std::vector<Light> pixels;  // premultiplied by the opacity; row 0 is the top
    std::vector<float> rim;     // rim light intensity of each pixel

private:
    Sprite() = default;
    std::vector<Sprite> halfSize_;  // empty, or a single half-size copy
};

struct Placement {
    Point foot;  // centre of the sprite's lower edge
    double height = 0, angle = 0;
    bool isMirrored = false;
};

// An image to draw on, such as a frame of a video. Row 0 is the top.
class Canvas {
public:
    Canvas(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}
    int width, height;
    std::vector<Light> pixels;

    void FillGradient(Light topColor, Light bottomColor);
    void AddGlow(Point centre, double radius, Light color);
    // Adds a beam that shines downwards. At angle 0, it is vertical.
    void AddBeam(Point source, double angle, double spread, Light color);
    void FillBox(Point centre, double width, double height, Light color, double opacity = 1);
    void AddLine(Point from, Point to, double thickness, Light color);  // a glowing line
    void DrawSprite(const Sprite& sprite, const Placement& placement, Light light, Light rimLight);
    void DrawEnlarged(const Canvas& source);  // replaces the image with an enlarged copy of `source`
};

}
