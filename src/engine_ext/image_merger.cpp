/*
 * Copies, blends and masks rectangular blocks of pixels, and cuts a sprite's area out of its
 * texture. ReplacePixels() clips the block to the destination and passes each pixel to a callback,
 * and CombinePixels() adds the matching source pixel. The public functions mostly differ in the
 * formula they pass down. Since the destination is changed in place, the result of one call is the
 * input of the next.
 */
#include "engine_ext/image_merger.h"

#include <stdexcept>

namespace velmorine::ImageMerger {
namespace {

// Must stay four bytes in size, because std::bit_cast converts it to and from the uint32_t values
// of a picture.
struct Pixel {
    uint8_t r, g, b, a;
};

// The loop limits keep the block inside the picture. With x = -3, w = 10 and a picture 5 pixels
// wide, columns 3 to 7 are visited, which are pixels 0 to 4. The callback gets positions relative
// to the block, not to the picture.
template <class GetNewPixel> void ReplacePixels(Picture& picture, const Block& block, GetNewPixel getNewPixel) {
    for (int row = std::max(0, -block.y); row < std::min(block.h, picture.height - block.y); ++row)
        for (int column = std::max(0, -block.x); column < std::min(block.w, picture.width - block.x); ++column) {
            uint32_t& pixel = picture.pixels[size_t(block.y + row) * picture.width + block.x + column];
            pixel = std::bit_cast<uint32_t>(getNewPixel(std::bit_cast<Pixel>(pixel), column, row));
        }
}

template <class Blender>
void CombinePixels(Picture& destination, const Block& block, const Picture& source, Blender blend) {
    ReplacePixels(destination, block, [&](Pixel pixel, int column, int row) {
        const int x = block.src_x + column, y = block.src_y + row;
        // Where the source has no pixel, the destination keeps its own.
        if (x < 0 || y < 0 || x >= source.width || y >= source.height) return pixel;
        return blend(pixel, std::bit_cast<Pixel>(source.pixels[size_t(y) * source.width + x]));
    });
}

// For a source value of 200 with alpha 128 over a destination value of 100, the weights are about
// 0.502 and 0.498, so the result is 150.2, stored as 150. The weights needn't add up to 1.
Pixel BlendColors(Pixel destination, Pixel source, float sourceWeight, float destinationWeight, uint8_t alpha) {
    const auto mixChannel = [&](uint8_t destinationValue, uint8_t sourceValue) {
        // Both limits matter, because converting a float outside the range of uint8_t is undefined
        // behaviour.
        return uint8_t(
            std::min(sourceWeight * sourceValue + std::max(destinationWeight, 0.f) * destinationValue, 255.f));
    };
    return {mixChannel(destination.r, source.r), mixChannel(destination.g, source.g),
            mixChannel(destination.b, source.b), alpha};
}

constexpr float kByteToFraction = 0.003921569f;  // converts a colour value from 0–255 to 0–1

}

void SetPixels32_src32(Picture& destination, const Block& block, const Picture& source) {
    CombinePixels(destination, block, source, [](Pixel, Pixel sourcePixel) { return sourcePixel; });
}

void SetPixels32_src24(Picture& destination, const Block& block, const Picture& source) {
    // The copy comes before the check, so the part that fits has already been written when the
    // exception is thrown.
    SetPixels32_src32(destination, block, source);
    const auto containsBlock = [&](const Picture& picture, int x, int y) {
        // Subtracting from the picture's size, rather than adding the block's size to its
        // position, avoids integer overflow for large positions.
        return x >= 0 && y >= 0 && block.w <= picture.width - x && block.h <= picture.height - y;
    };
    if (!containsBlock(destination, block.x, block.y) || !containsBlock(source, block.src_x, block.src_y))
        throw std::out_of_range("a block of pixels is partly outside its image");
}

void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& destination, const Block& block, const Picture& source) {
    CombinePixels(destination, block, source, [](Pixel destinationPixel, Pixel sourcePixel) {
        return BlendColors(destinationPixel, sourcePixel, sourcePixel.a * kByteToFraction,
                           1 - sourcePixel.a * kByteToFraction, 255);
    });
}

// The sum can exceed 255 and is then capped. With both colours at 200, a source alpha of 128 and
// an opaque destination, it is 200 + 99.6, so the channel becomes 255.
void SetPixels32_AlphaBlending_src32(Picture& destination, const Block& block, const Picture& source) {
    CombinePixels(destination, block, source, [](Pixel destinationPixel, Pixel sourcePixel) {
        return sourcePixel.a == 0 ? destinationPixel
                                  : BlendColors(destinationPixel, sourcePixel, destinationPixel.a * kByteToFraction,
                                                1 - sourcePixel.a * kByteToFraction, destinationPixel.a);
    });
}

void SetPixels32_AlphaClip(Picture& destination, const Block& block, const Picture& source) {
    CombinePixels(destination, block, source, [](Pixel destinationPixel, Pixel sourcePixel) {
        return Pixel{destinationPixel.r, destinationPixel.g, destinationPixel.b,
                     uint8_t(sourcePixel.a * kByteToFraction * destinationPixel.a)};
    });
}

void SetPixels32_Padding(Picture& destination, const Block& block, int paddL, int paddT, int paddR, int paddB) {
    ReplacePixels(destination, block, [&](Pixel pixel, int x, int y) {
        // Rows count up from the `paddB` edge, so `paddT` applies to the last rows. In a block 10
        // pixels wide with `paddL` = 2 and `paddR` = 3, columns 2 to 6 keep their alpha. Clipping
        // doesn't move these edges, because the positions are relative to the block.
        const bool isOnEdge = x < paddL || x >= block.w - paddR || y < paddB || y >= block.h - paddT;
        return isOnEdge ? Pixel{pixel.r, pixel.g, pixel.b, 0} : pixel;
    });
}

}

namespace velmorine::EngineExtension {

std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels) {
    if (!sprite.texture) return nullptr;
    const host::Texture& texture = *sprite.texture;
    const host::Vec2 textureSize{float(texture.width()), float(texture.height())};
    const auto toPixels = [&](host::Vec2 uv) {
        return host::Vec2{std::round(uv.x * textureSize.x), std::round(uv.y * textureSize.y)};
    };
    // Rounding gives whole pixels: in a texture 256 pixels wide, u from 0.25 to 0.5 becomes x from
    // 64 to 128.
    const host::Rect pixelArea{toPixels(sprite.uv.min) + addPixels.min, toPixels(sprite.uv.max) + addPixels.max};
    // Only the widths are compared. The result then shares the sprite's texture instead of holding
    // a copy.
    if (pixelArea.size().x == textureSize.x) return sprite.texture;
    const int width = std::max(1.f, pixelArea.size().x), height = std::max(1.f, pixelArea.size().y);
    // The pixels start as 0. If `addPixels` extends the area beyond the texture, the copy below
    // skips that part and it stays fully transparent.
    host::Picture picture{width, height, std::vector<uint32_t>(size_t(width) * height)};
    ImageMerger::SetPixels32_src32(picture, {0, 0, width, height, int(pixelArea.min.x), int(pixelArea.min.y)},
                                   texture.Read());
    return std::make_shared<host::Texture>(std::move(picture), texture.pixelsPerUnit);
}

}
