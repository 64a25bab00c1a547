#pragma once
#include "host/draw/texels.h"

namespace velmorine::host {

// A texture in main memory.
class Surface {
public:
    Surface(int width, int height, PixelFormat format);  // clear
    Surface(Picture picture, int levels);                // with smaller copies, as Painter::Make has them

    int width() const { return width_; }
    int height() const { return height_; }
    bool isOpaque() const { return isOpaque_; }
    uint64_t version() const { return version_; }  // counts its changes
    const Picture& colors() const { return colors_; }
    Picture& Change() { return ++version_, covers_.clear(), colors_; }
    void Fill(PixelFormat format, int x, int y, int width, int height, const void* pixels);

    // Of the texture itself or, where that would flicker, of a smaller copy. `part` is all that will be read.
    Texels Read(float texelsInPixel, const Rect& part);
    enum Cover : uint8_t { Unknown, Clear, Partly, Full };
    Cover CoverOf(const Rect& part);  // in texels; what is not sure counts as partly

private:
    // Half as large as the last one. Most of a sheet of pictures is never drawn small, so that each block is only made
    // once it is needed; until then it takes neither time nor memory.
    struct Copy {
        int width, height, columns;
        std::unique_ptr<uint32_t[]> pixels;
        std::vector<bool> isMade;  // for each block
    };
    Texels Level(size_t level) const;
    void Make(size_t level, int left, int bottom, int right, int top);
    void MakeBlock(size_t level, int left, int bottom);
    Cover CoverOfBlock(int column, int row) const;

    int width_, height_, levels_ = 1;
    bool isOpaque_ = false;
    uint64_t version_ = 0;
    Picture colors_;
    std::vector<uint8_t> coverage_;  // in place of colours
    std::vector<Copy> copies_;
    std::vector<Cover> covers_;  // of each small block, once it was asked for
};

}
