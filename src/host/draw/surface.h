#pragma once
#include "host/draw/texels.h"

namespace velmorine::host {

// A texture in main memory, for drawing without a graphics card.
class Surface {
public:
    Surface(int width, int height, PixelFormat format);  // creates a transparent texture
    // `levels` is the maximum number of mipmap levels, including the full-size image.
    Surface(Picture picture, int levels);

    int width() const { return width_; }
    int height() const { return height_; }
    bool isOpaque() const { return isOpaque_; }
    uint64_t version() const { return version_; }  // changes whenever the pixels change
    const Picture& colors() const { return colors_; }
    Picture& ChangePixels() { return ++version_, blockOpacities_.clear(), colors_; }
    void WritePixels(PixelFormat format, int x, int y, int width, int height, const void* pixels);

    // Returns the pixels to read for drawing: those of the full-size texture, or of a smaller copy if the texture is
    // drawn small. `uvArea` must contain everything that will be read; the whole texture is 0,0 to 1,1.
    Texels GetTexels(float texelsPerPixel, const Rect& uvArea);
    enum Opacity : uint8_t { Unknown, Transparent, Partial, Opaque };
    // Returns the common opacity of all blocks that overlap `texelArea`, or Partial if they differ.
    Opacity OpacityOf(const Rect& texelArea);

private:
    // A copy of the texture with half the width and height of the previous one. Its blocks are only computed when they
    // are needed.
    struct Mipmap {
        int width, height, columnCount;
        std::unique_ptr<uint32_t[]> pixels;
        std::vector<bool> isBlockCreated;  // for each block, whether it has been computed
    };
    Texels LevelTexels(size_t level) const;
    void CreateMipmapBlocks(size_t level, int left, int bottom, int right, int top);
    void CreateMipmapBlock(size_t level, int left, int bottom);
    Opacity OpacityOfBlock(int column, int row) const;

    int width_, height_, levels_ = 1;
    bool isOpaque_ = false;
    uint64_t version_ = 0;
    Picture colors_;
    std::vector<uint8_t> coverage_;  // used instead of `colors_` if the texture only stores opacity
    std::vector<Mipmap> mipmaps_;
    std::vector<Opacity> blockOpacities_;  // opacity of each small block, computed when needed
};

}
