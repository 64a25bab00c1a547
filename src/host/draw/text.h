#pragma once
#include "host/draw/batcher.h"
#include "host/draw/text_layout.h"

namespace velmorine::host {

struct TextInk {
    Color color;
    Color outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};  // for text over images; transparent ones are not drawn
};

// Draws text into `rect`. Glyphs are rasterised for `scale`, the usual number of pixels per reference unit, and not
// again in each frame while an object grows.
void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextInk& ink, const Rect& clip, const Paint& paint = {});

}
