/*
 * Keeps an image in main memory and hands out pointers to its pixels for drawing. GetTexels picks
 * a mipmap level from the drawing scale, allocates levels up to it, and fills in just the blocks
 * that the requested area touches; each level is computed from the one before it. OpacityOf
 * similarly classifies small blocks on first use and caches the results in `blockOpacities_`,
 * which every pixel change clears. The returned pointers refer to memory that the surface owns.
 */
#include "host/draw/surface.h"

#include "host/draw/pixel.h"

namespace velmorine::host {

static constexpr int kMipmapBlockSize = 64, kOpacityBlockSize = 16;

// Fills either `coverage_` or `colors_`, and GetTexels tells the two kinds apart by whether
// `coverage_` is empty. Resizing sets all pixels to zero, which is transparent. `levels_` stays 1,
// so such a surface gets no mipmaps.
Surface::Surface(int width, int height, PixelFormat format) : width_(width), height_(height) {
    if (format == PixelFormat::Coverage) coverage_.resize(size_t(width) * height);
    else colors_ = {width, height, std::vector<uint32_t>(size_t(width) * height)};
}

Surface::Surface(Picture picture, int levels)
    : width_(picture.width), height_(picture.height), levels_(levels), colors_(std::move(picture)) {
    isOpaque_ = std::ranges::all_of(colors_.pixels, [](uint32_t pixel) { return pixel >> 24 == 255; });
}

// The rectangle must lie inside the surface, because nothing is clipped here. The source rows must
// follow each other without gaps, with one byte per pixel for Coverage and four otherwise.
void Surface::WritePixels(PixelFormat format, int x, int y, int width, int height, const void* pixels) {
    ++version_, blockOpacities_.clear();
    for (int row = 0; row < height; ++row) {
        const size_t targetIndex = size_t(y + row) * width_ + x, sourceIndex = size_t(row) * width;
        if (format == PixelFormat::Coverage) {
            std::copy_n(static_cast<const uint8_t*>(pixels) + sourceIndex, width, &coverage_[targetIndex]);
            continue;
        }
        uint32_t* const targetRow = &colors_.pixels[targetIndex];
        std::copy_n(static_cast<const uint32_t*>(pixels) + sourceIndex, width, targetRow);
        // The top byte of a Bgrx source pixel is ignored: alpha is forced to 255 after the copy,
        // in place.
        if (format == PixelFormat::Bgrx)
            std::transform(targetRow, targetRow + width, targetRow,
                           [](uint32_t pixel) { return SwapRedAndBlue(pixel) | 0xFF000000; });
    }
}

Texels Surface::GetTexels(float texelsPerPixel, const Rect& uvArea) {
    if (!coverage_.empty()) return {nullptr, coverage_.data(), width_, height_};
    // Chooses the first mipmap level at which a pixel covers at most `kMaxTexelsPerPixel` texels in each direction. If
    // there is none, chooses the last.
    const float bestLevel = std::ceil(std::log2(texelsPerPixel / ShaderState::kMaxTexelsPerPixel));
    // Each level halves the size, so the logarithm counts the halvings needed. If there are 3
    // times too many texels per pixel, log2 gives 1.58 and level 2 is chosen, which leaves 0.75
    // times the limit. Enlarged images give negative numbers, which become level 0.
    const size_t level = std::clamp<float>(bestLevel, 0, levels_ - 1);
    // Only allocates the missing levels and leaves their pixels uninitialized, so nothing may be
    // read before CreateMipmapBlocks has filled it. Level 0 is `colors_`, so `mipmaps_[0]` is
    // level 1 and the size of the vector is the last level that exists.
    while (mipmaps_.size() < level) {
        const Texels previous = LevelTexels(mipmaps_.size());
        const int width = std::max(1, previous.width / 2), height = std::max(1, previous.height / 2);
        // Rounds up, so that a partial block at the edge counts: a width of 100 gives 2 columns.
        const int columnCount = (width + kMipmapBlockSize - 1) / kMipmapBlockSize,
                  rowCount = (height + kMipmapBlockSize - 1) / kMipmapBlockSize;
        mipmaps_.push_back({width, height, columnCount,
                            std::make_unique_for_overwrite<uint32_t[]>(size_t(width) * height),
                            std::vector<bool>(size_t(columnCount) * rowCount)});
    }
    const Texels texels = LevelTexels(level);
    if (level > 0) {  // with a margin, because filtering also reads the texels next to this part
        const auto toTexel = [](float fraction, int size) { return int(std::clamp(fraction, 0.f, 1.f) * size); };
        // The coordinates are texels of the chosen level. The margin can push them past the edges,
        // which CreateMipmapBlocks corrects.
        CreateMipmapBlocks(level, toTexel(uvArea.min.x, texels.width) - 2, toTexel(uvArea.min.y, texels.height) - 2,
                           toTexel(uvArea.max.x, texels.width) + 3, toTexel(uvArea.max.y, texels.height) + 3);
    }
    return texels;
}

Texels Surface::LevelTexels(size_t level) const {
    if (level == 0) return {colors_.pixels.data(), nullptr, width_, height_};
    const Mipmap& mipmap = mipmaps_[level - 1];
    return {mipmap.pixels.get(), nullptr, mipmap.width, mipmap.height};
}

// `right` and `top` are exclusive, hence the subtraction of 1 before dividing. Texels 60 to 70
// touch columns 0 and 1, but 60 to 64 only column 0.
void Surface::CreateMipmapBlocks(size_t level, int left, int bottom, int right, int top) {
    Mipmap& mipmap = mipmaps_[level - 1];
    const int lastColumn = (std::min(right, mipmap.width) - 1) / kMipmapBlockSize;
    const int lastRow = (std::min(top, mipmap.height) - 1) / kMipmapBlockSize;
    for (int row = std::max(bottom, 0) / kMipmapBlockSize; row <= lastRow; ++row)
        for (int column = std::max(left, 0) / kMipmapBlockSize; column <= lastColumn; ++column) {
            const size_t blockIndex = size_t(row) * mipmap.columnCount + column;
            if (mipmap.isBlockCreated[blockIndex]) continue;
            mipmap.isBlockCreated[blockIndex] = true;
            CreateMipmapBlock(level, column * kMipmapBlockSize, row * kMipmapBlockSize);
        }
}

void Surface::CreateMipmapBlock(size_t level, int left, int bottom) {
    const Mipmap& mipmap = mipmaps_[level - 1];
    const int right = std::min(left + kMipmapBlockSize, mipmap.width),
              top = std::min(bottom + kMipmapBlockSize, mipmap.height);
    // Each texel averages 2 x 2 texels of the previous level, so that area has to exist first. A
    // full block needs 128 x 128 texels there, which are up to four blocks. The recursion ends at
    // level 1, which reads the full-size image.
    if (level > 1) CreateMipmapBlocks(level - 1, left * 2, bottom * 2, right * 2, top * 2);
    const Texels largerLevel = LevelTexels(level - 1);
    // If the previous level is only one texel wide or high, the offset is 0 and the same texel is
    // counted twice instead of reading past the end. With an odd size above 1, the last column or
    // row is left out: a width of 5 becomes 2 and uses texels 0 to 3.
    const int rightOffset = largerLevel.width > 1, upperOffset = largerLevel.height > 1 ? largerLevel.width : 0;
    for (int y = bottom; y < top; ++y)
        for (int x = left; x < right; ++x) {
            const uint32_t* const texels = largerLevel.colors + size_t(2 * y) * largerLevel.width + 2 * x;
            mipmap.pixels[size_t(y) * mipmap.width + x] =
                Average(texels[0], texels[rightOffset], texels[upperOffset], texels[upperOffset + rightOffset]);
        }
}

// Requires a surface that stores colours, because the blocks are computed from `colors_`.
Surface::Opacity Surface::OpacityOf(const Rect& texelArea) {
    const int columnCount = (width_ + kOpacityBlockSize - 1) / kOpacityBlockSize,
              rowCount = (height_ + kOpacityBlockSize - 1) / kOpacityBlockSize;
    if (blockOpacities_.empty()) blockOpacities_.resize(size_t(columnCount) * rowCount);
    // Returns the column or row of the block that contains a position. Positions outside the texture count as part of
    // its edge.
    const auto blockAt = [](float position, int count) {
        return int(std::clamp(position / kOpacityBlockSize, 0.f, float(count - 1)));
    };
    // The last block is included even if the area ends exactly at its start: 10 to 32 covers
    // blocks 0, 1 and 2.
    const int left = blockAt(texelArea.min.x, columnCount), right = blockAt(texelArea.max.x, columnCount);
    const int bottom = blockAt(texelArea.min.y, rowCount), top = blockAt(texelArea.max.y, rowCount);
    Opacity commonOpacity = Unknown;
    for (int row = bottom; row <= top; ++row)
        for (int column = left; column <= right; ++column) {
            Opacity& opacity = blockOpacities_[size_t(row) * columnCount + column];
            if (opacity == Unknown) opacity = OpacityOfBlock(column, row);
            // OpacityOfBlock never returns Unknown, so Unknown here means that no block has been
            // looked at yet. The first block sets the value that the others must match, and the
            // first mismatch ends the search.
            if (commonOpacity == Unknown) commonOpacity = opacity;
            if (opacity == Partial || opacity != commonOpacity) return Partial;
        }
    return commonOpacity;
}

Surface::Opacity Surface::OpacityOfBlock(int column, int row) const {
    const int left = column * kOpacityBlockSize, right = std::min(left + kOpacityBlockSize, width_);
    const int bottom = row * kOpacityBlockSize, top = std::min(bottom + kOpacityBlockSize, height_);
    uint32_t anyBits = 0, allBits = ~0u;
    for (int y = bottom; y < top; ++y)
        for (int x = left; x < right; ++x) {
            const uint32_t pixel = colors_.pixels[size_t(y) * width_ + x];
            anyBits |= pixel, allBits &= pixel;
        }
    // Transparent requires all 32 bits of every pixel to be zero, so a pixel with alpha 0 but some
    // colour makes the block Partial. The combined alpha is 255 only if each alpha is: 255 and 254
    // give 254.
    return anyBits == 0 ? Transparent : allBits >> 24 == 255 ? Opaque : Partial;
}

}
