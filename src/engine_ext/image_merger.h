#pragma once
#include "host/draw/sprite.h"

// Combines images pixel by pixel. Parts of a block that are outside either image are skipped.
namespace velmorine::ImageMerger {

struct Block {  // a rectangle at (x, y) in the destination, which is filled from (src_x, src_y) in the source
    int x = 0, y = 0, w = 0, h = 0;
    int src_x = 0, src_y = 0;
};

using Picture = host::Picture;
void SetPixels32_src32(Picture& destination, const Block& block, const Picture& source);
// Throws if the block isn't entirely inside both images, but only after copying the part that is.
void SetPixels32_src24(Picture& destination, const Block& block, const Picture& source);

// Blends the source over the destination, and makes the result opaque.
void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& destination, const Block& block, const Picture& source);
// Blends the source over the destination, but keeps the destination's alpha, by which the source is weighted.
void SetPixels32_AlphaBlending_src32(Picture& destination, const Block& block, const Picture& source);
// Multiplies the destination's alpha by the source's, and keeps the destination's colours.
void SetPixels32_AlphaClip(Picture& destination, const Block& block, const Picture& source);

// Makes the edges of a block transparent. The widths of the edges are in pixels.
void SetPixels32_Padding(Picture& destination, const Block& block, int paddL, int paddT, int paddR, int paddB);

}

namespace velmorine::EngineExtension {

// Copies the sprite's part of its texture to a new texture. `addPixels` moves the edges of this part. If it is then as
// wide as the texture, returns the texture itself. Returns null if the sprite has no texture.
std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels);

}
