#pragma once
#include "host/draw/sprite.h"

// Puts pictures together, pixel by pixel. What lies outside either picture is left out.
namespace velmorine::ImageMerger {

struct Block {  // of the destination, and where it begins in the source
    int x = 0, y = 0, w = 0, h = 0;
    int src_x = 0, src_y = 0;
};

using Picture = host::Picture;
void SetPixels32_src32(Picture& colors, const Block& block, const Picture& colors_src);  // as they are
void SetPixels32_src24(Picture& colors, const Block& block, const Picture& colors_src);  // throws if some were left out

// Lays the source over the destination, which becomes opaque.
void aSetPixels32_AlphaBlending_src32_NoDestAlpha(Picture& colors, const Block& block, const Picture& colors_src);
// The same as far as the destination is opaque; it keeps its alpha.
void SetPixels32_AlphaBlending_src32(Picture& colors, const Block& block, const Picture& colors_src);
void SetPixels32_AlphaClip(Picture& colors, const Block& block, const Picture& colors_src);  // the source is a mask

// Clears that much along the edges of a block.
void SetPixels32_Padding(Picture& colors, const Block& block, int paddL, int paddT, int paddR, int paddB);

}

namespace velmorine::EngineExtension {

// The sprite as a texture of its own, with its edges moved by that many pixels. One that spans its texture's width
// gives that texture, and one without a texture null.
std::shared_ptr<const host::Texture> ToTexture2D(const host::Sprite& sprite, const host::Rect& addPixels);

}
