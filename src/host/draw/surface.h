#pragma once
#include "host/draw/texels.h"

namespace velmorine::host {

// A texture in main memory, for painting without a graphics card.
class Surface {
public:
    Surface(int width, int height, PixelFormat format);  // creates a transparent texture
    Surface(Picture picture, int levels);                // `levels`: maximum number of mipmaps, including the full size

    int width() const { return width_; }
    int height() const { return height_; }
    bool isOpaque() const { return isOpaque_; }
    uint64_t version() const { return version_; }  // incremented by each change
    const Picture& colors() const { return colors_; }
    Picture& Change() { return ++version_, blockOpacities_.clear(), colors_; }
    void Fill(PixelFormat format, int x, int y, int width, int height, const void* pixels);

    // Returns the texture itself, or a smaller copy if the texture would flicker. `part` must cover everything that
    // will be read, in normalised coordinates.
    Texels GetTexels(float texelsInPixel, const Rect& part);
    enum Opacity : uint8_t { Unknown, Transparent, Partial, Opaque };
    Opacity OpacityOf(const Rect& part);  // `part` is in texels; returns Partial if unsure

private:
    // A mipmap, with half the width and height of the previous one. Most images are never drawn small, so each block is
    // only computed when it is needed.
    struct Mipmap {
        int width, height, columns;
        std::unique_ptr<uint32_t[]> pixels;
        std::vector<bool> isCreated;  // one per block
    };
    Texels LevelTexels(size_t level) const;
    void CreateBlocks(size_t level, int left, int bottom, int right, int top);
    void CreateBlock(size_t level, int left, int bottom);
    Opacity OpacityOfBlock(int column, int row) const;

    int width_, height_, levels_ = 1;
    bool isOpaque_ = false;
    uint64_t version_ = 0;
    Picture colors_;
    std::vector<uint8_t> coverage_;  // used instead of `colors_` for PixelFormat::Coverage
    std::vector<Mipmap> mipmaps_;
    std::vector<Opacity> blockOpacities_;  // one per small block; Unknown until it is needed
};

}
