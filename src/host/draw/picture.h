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

// From the bytes of a PNG or JPEG file, on any thread. `name` is for the log: what is broken gives an empty picture.
Picture Decode(std::string_view bytes, std::string_view name);
uint32_t Premultiplied(uint32_t pixel);  // its colours multiplied by its alpha, as they are drawn
std::vector<uint8_t> EncodePng(const Picture& picture);

}
