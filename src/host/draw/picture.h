#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace velmorine::host {

// An image in main memory. Row 0 is the bottom row. In each pixel, the lowest byte is red and the highest is alpha.
// Colours aren't multiplied by their alpha unless stated otherwise.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
};

enum class PixelFormat {
    Colors,    // like the pixels of a Picture, but with colours already multiplied by their alpha
    Coverage,  // one byte per pixel: the opacity of a white pixel
    Bgrx       // blue, green, red and an unused byte, for images from other programs
};

// Decodes a PNG or JPEG file; can be called on any thread. On failure, logs an error that starts with `name` and
// returns an empty picture.
Picture Decode(std::string_view bytes, std::string_view name);
Picture ShrinkByHalf(const Picture& picture);  // returns a copy with half the width and height
uint32_t Premultiply(uint32_t pixel);
std::vector<uint8_t> EncodePng(const Picture& picture);

}
