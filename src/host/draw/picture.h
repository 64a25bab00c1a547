#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

namespace velmorine::host {

// Pixels in main memory: red in the lowest byte, alpha in the highest and not yet multiplied in. Row 0 is the bottom.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
};

enum class PixelFormat {
    Colors,    // as in a Picture, with the alpha multiplied in
    Coverage,  // one byte a pixel, drawn as white with that alpha
    Foreign    // as other programs draw: blue, green, red and a byte that says nothing
};

// From the bytes of a PNG or JPEG file, on any thread. `name` is for the log: what is broken gives an empty picture.
Picture Decode(std::string_view bytes, std::string_view name);
Picture Half(const Picture& whole);      // in each direction; at least a pixel
uint32_t Premultiplied(uint32_t pixel);  // its colours multiplied by its alpha, as they are drawn
std::vector<uint8_t> EncodePng(const Picture& picture);

}
