#include "engine_ext/image_merger.h"

#include <stdexcept>

namespace velmorine::ImageMerger {
namespace {

struct Pixel {
    uint8_t r, g, b, a;
};

template <class Change> void ForEach(Picture& picture, const Block& block, Change change) {
    for (int row = std::max(0, -block.y); row < std::min(block.h, picture.height - block.y); ++row)
        for (int column = std::max(0, -block.x); column < std::min(block.w, picture.width - block.x); ++column) {
            uint32_t& pixel = picture.pixels[size_t(block.y + row) * picture.width + block.x + column];
            pixel = std::bit_cast<uint32_t>(change(std::bit_cast<Pixel>(pixel), column, row));
        }
}

template <class Mix> void Merge(Picture& picture, const Block& block, const Picture& source, Mix mix) {
    ForEach(picture, block, [&](Pixel pixel, int column, int row) {
        const int x = block.src_x + column, y = block.src_y + row;
        if (x < 0 || y < 0 || x >= source.width || y >= source.height) return pixel;
        return mix(pixel, std::bit_cast<Pixel>(source.pixels[size_t(y) * source.width + x]));
    });
}

Pixel Blend(Pixel to, Pixel from, float share, float rest, uint8_t alpha) {
    const auto mix = [&](uint8_t a, uint8_t b) {
        return uint8_t(std::min(share * b + std::max(rest, 0.f) * a, 255.f));
    };
    return {mix(to.r, from.r), mix(to.g, from.g), mix(to.b, from.b), alpha};
}

constexpr float kPart = 0.003921569f;  // 1 / 255

}

void SetPixels32_src32(Picture& colors, const Block& block, const Picture& source) {
    Merge(colors, block, source, [](Pixel, Pixel from) { return from; });
}

void SetPixels32_src24(Picture& colors, const Block& block, const Picture& source) {
    SetPixels32_src32(colors, block, source);
    const auto holds = [&](const Picture& picture, int x, int y) {
        return x >= 0 && y >= 0 && block.w <= picture.width - x && block.h <= picture.height - y;
    };
    if (!holds(colors, block.x, block.y) || !holds(source, block.src_x, block.src_y))
        throw std::out_of_range("a block of pixels is partly outside its image");
}

void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& colors, const Block& block, const Picture& source) {
    Merge(colors, block, source,
          [](Pixel to, Pixel from) { return Blend(to, from, from.a * kPart, 1 - from.a * kPart, 255); });
}

void SetPixels32_AlphaBlending_src32(Picture& colors, const Block& block, const Picture& source) {
    Merge(colors, block, source, [](Pixel to, Pixel from) {
        return from.a == 0 ? to : Blend(to, from, to.a * kPart, 1 - from.a * kPart, to.a);
    });
}

void SetPixels32_AlphaClip(Picture& colors, const Block& block, const Picture& source) {
    Merge(colors, block, source,
          [](Pixel to, Pixel from) { return Pixel{to.r, to.g, to.b, uint8_t(from.a * kPart * to.a)}; });
}

void SetPixels32_Padding(Picture& colors, const Block& block, int paddL, int paddT, int paddR, int paddB) {
    ForEach(colors, block, [&](Pixel pixel, int x, int y) {
        const bool isEdge = x < paddL || x >= block.w - paddR || y < paddB || y >= block.h - paddT;
        return isEdge ? Pixel{pixel.r, pixel.g, pixel.b, 0} : pixel;
    });
}

}

namespace velmorine::EngineExtension {

std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels) {
    if (!sprite.texture) return nullptr;
    const host::Texture& whole = *sprite.texture;
    const host::Vec2 size{float(whole.width()), float(whole.height())};
    const auto pixel = [&](host::Vec2 uv) { return host::Vec2{std::round(uv.x * size.x), std::round(uv.y * size.y)}; };
    const host::Rect part{pixel(sprite.uv.min) + addPixels.min, pixel(sprite.uv.max) + addPixels.max};
    if (part.size().x == size.x) return sprite.texture;
    const int w = std::max(1.f, part.size().x), h = std::max(1.f, part.size().y);
    host::Picture picture{w, h, std::vector<uint32_t>(size_t(w) * h)};
    ImageMerger::SetPixels32_src32(picture, {0, 0, w, h, int(part.min.x), int(part.min.y)}, whole.Read());
    return std::make_shared<host::Texture>(std::move(picture), whole.pixelsPerUnit);
}

}
