#pragma once
#include "host/draw/sprite.h"

// Combines images pixel by pixel. Parts of a block that are outside either image are ignored.
namespace velmorine::ImageMerger {

struct Block {  // a block of w × h pixels, at (src_x, src_y) in the source and at (x, y) in the destination
    int x = 0, y = 0, w = 0, h = 0;
    int src_x = 0, src_y = 0;
};

using Picture = host::Picture;
void SetPixels32_src32(Picture& destination, const Block& block, const Picture& source);
// Copies a block like SetPixels32_src32(), then throws an exception if part of the block was outside either image.
void SetPixels32_src24(Picture& destination, const Block& block, const Picture& source);

// Blends the source over the destination and makes the result opaque.
void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& destination, const Block& block, const Picture& source);
// New colour = source colour × destination alpha + destination colour × (1 − source alpha). The destination's alpha
// stays the same. Ignores fully transparent pixels of the source.
void SetPixels32_AlphaBlending_src32(Picture& destination, const Block& block, const Picture& source);
// Multiplies the destination's alpha by the source's. The colours don't change.
void SetPixels32_AlphaClip(Picture& destination, const Block& block, const Picture& source);

// Makes the edges of a block transparent. The last four parameters are the widths of these edges in pixels.
void SetPixels32_Padding(Picture& destination, const Block& block, int paddL, int paddT, int paddR, int paddB);

}

namespace velmorine::EngineExtension {

// Returns a copy of the part of the texture that the sprite shows, with its edges moved by `addPixels`. If this part is
// as wide as the texture, returns the whole texture instead. Returns null if the sprite has no texture.
std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels);

}
