/*
 * Converts between image files and pictures, and prepares pixels for painting. Decode() chooses a
 * decoder by the first bytes of the file. Both decoders get their memory from TryAllocatePixels()
 * and return null on success or else an error text, which Decode() logs before it empties the
 * picture.
 */
#include "host/draw/picture.h"

#include "foundation/log.h"
#include "host/draw/pixel.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>

namespace velmorine::host {

static constexpr int kMaxSideLength = 8192;  // in pixels

// The 64-bit parameters keep huge unsigned sizes from a PNG header from turning negative. The
// limit is checked before allocating, so a small file can't request more than 8192 * 8192 pixels,
// or 256 MiB.
static bool TryAllocatePixels(Picture& picture, int64_t width, int64_t height) {
    if (width < 1 || height < 1 || width > kMaxSideLength || height > kMaxSideLength) return false;
    picture = {int(width), int(height), std::vector<uint32_t>(width * height)};
    return true;
}

static const char* DecodePng(std::string_view bytes, Picture& picture) {
    png_image image{.version = PNG_IMAGE_VERSION};
    const std::unique_ptr<png_image, decltype(&png_image_free)> cleanup(&image, png_image_free);
    // The message is part of the local image, so it is copied to a string that outlives this call.
    // Each thread has its own, as several may decode at once.
    static thread_local std::string error;
    if (png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) {
        image.format = PNG_FORMAT_RGBA;
        if (!TryAllocatePixels(picture, image.width, image.height)) return "too large";
        // The negative row stride makes libpng write the top row last in memory, so that row 0 is
        // the bottom row.
        if (png_image_finish_read(&image, nullptr, picture.pixels.data(), -picture.width * 4, nullptr)) return nullptr;
    }
    return (error = image.message).c_str();
}

static const char* DecodeJpeg(std::string_view bytes, Picture& picture) {
    const std::unique_ptr<void, decltype(&tjDestroy)> decompressor(tjInitDecompress(), tjDestroy);
    const auto* data = reinterpret_cast<const uint8_t*>(bytes.data());
    int width, height, subsampling, colorSpace;
    if (tjDecompressHeader3(decompressor.get(), data, bytes.size(), &width, &height, &subsampling, &colorSpace) == 0) {
        if (!TryAllocatePixels(picture, width, height)) return "too large";
        if (tjDecompress2(decompressor.get(), data, bytes.size(), reinterpret_cast<uint8_t*>(picture.pixels.data()),
                          width, 0, height, TJPF_RGBA, TJFLAG_BOTTOMUP) == 0)
            return nullptr;
    }
    static thread_local std::string error;
    return (error = tjGetErrorStr2(decompressor.get())).c_str();
}

uint32_t Premultiply(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    if (alpha == 0) return 0;
    // Handles red and blue together and divides by 255 with rounding. For a colour of 200 and an
    // alpha of 128, 25600 + 128 = 25728, plus 25728 >> 8 = 100 is 25828, and >> 8 gives 100. The
    // sums stay below 65536, so red can't spill into blue.
    const uint32_t redBlue = (pixel & 0xFF00FF) * alpha + 0x800080, green = (pixel >> 8 & 0xFF) * alpha + 0x80;
    return alpha << 24 | ((redBlue + (redBlue >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF) | ((green + (green >> 8)) & 0xFF00);
}

Picture ShrinkByHalf(const Picture& picture) {
    const int width = std::max(1, picture.width / 2), height = std::max(1, picture.height / 2);
    Picture half{width, height, std::vector<uint32_t>(size_t(width) * height)};
    // With a side of one pixel the offset is 0, so the same pixel counts twice instead of one
    // outside the picture. In longer odd sides the last pixel is left out: 5 becomes 2.
    const int rightOffset = picture.width > 1, upperOffset = picture.height > 1 ? picture.width : 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const uint32_t* sourcePixels = &picture.pixels[size_t(2 * y) * picture.width + 2 * x];
            half.pixels[size_t(y) * width + x] =
                Average(sourcePixels[0], sourcePixels[rightOffset], sourcePixels[upperOffset],
                        sourcePixels[upperOffset + rightOffset]);
        }
    return half;
}

Picture Decode(std::string_view bytes, std::string_view name) {
    Picture picture;
    const char* error = "neither PNG nor JPEG";
    if (bytes.starts_with("\x89PNG")) error = DecodePng(bytes, picture);
    else if (bytes.starts_with("\xFF\xD8")) error = DecodeJpeg(bytes, picture);
    if (error) Log("{}: {}", name, error), picture = {};
    return picture;
}

std::vector<uint8_t> EncodePng(const Picture& picture) {
    png_image image{.version = PNG_IMAGE_VERSION,
                    .width = unsigned(picture.width),
                    .height = unsigned(picture.height),
                    .format = PNG_FORMAT_RGBA};
    // Reserves the largest size that the PNG could have and cuts the rest off afterwards. After an
    // error, the result is empty.
    std::vector<uint8_t> bytes(PNG_IMAGE_PNG_SIZE_MAX(image));
    size_t encodedSize = bytes.size();
    if (!png_image_write_to_memory(&image, bytes.data(), &encodedSize, 0, picture.pixels.data(), -picture.width * 4,
                                   nullptr))
        Log("can't encode an image as PNG: {}", image.message), encodedSize = 0;
    bytes.resize(encodedSize);
    return bytes;
}

}
