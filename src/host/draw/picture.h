#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace velmorine::host {

// An image in main memory. In each pixel, red is the lowest byte and alpha the highest. Colours aren't premultiplied
// unless stated otherwise. Row 0 is the bottom.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
};

enum class PixelFormat {
    Colors,    // as in a Picture, but premultiplied
    Coverage,  // one byte per pixel: the alpha of a white pixel
    Foreign    // from other programs: blue, green, red and an unused byte
};

// Decodes a PNG or JPEG file. Can be called on any thread. Errors are logged with `name`, and an empty picture is
// returned.
Picture Decode(std::string_view bytes, std::string_view name);
Picture HalfSize(const Picture& picture);  // half the width and height, but at least one pixel
uint32_t Premultiply(uint32_t pixel);
std::vector<uint8_t> EncodePng(const Picture& picture);

}
