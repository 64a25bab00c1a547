#pragma once
#include "host/draw/sprite.h"

// Combines images pixel by pixel. Pixels outside either image are skipped.
namespace velmorine::ImageMerger {

struct Block {  // an area of the destination, and where it starts in the source
    int x = 0, y = 0, w = 0, h = 0;
    int src_x = 0, src_y = 0;
};

using Picture = host::Picture;
void SetPixels32_src32(Picture& colors, const Block& block, const Picture& colors_src);  // copies the pixels
void SetPixels32_src24(Picture& colors, const Block& block, const Picture& colors_src);  // throws if pixels are skipped

// Blends the source over the destination, which becomes opaque.
void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& colors, const Block& block, const Picture& colors_src);
// Blends the source over the destination. The destination's alpha is the weight of the source, and doesn't change.
void SetPixels32_AlphaBlending_src32(Picture& colors, const Block& block, const Picture& colors_src);
void SetPixels32_AlphaClip(Picture& colors, const Block& block, const Picture& colors_src);  // the source is a mask

// Makes the edges of a block transparent. The widths of the edges are in pixels.
void SetPixels32_Padding(Picture& colors, const Block& block, int paddL, int paddT, int paddR, int paddB);

}

namespace velmorine::EngineExtension {

// Returns the sprite as a separate texture, with its edges moved by `addPixels`. If that is as wide as the sprite's
// texture, returns the whole texture instead. Returns null if the sprite has no texture.
std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels);

}
