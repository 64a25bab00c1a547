#pragma once
#include "host/draw/batcher.h"
#include "host/draw/text_layout.h"

namespace velmorine::host {

struct TextInk {
    Color color;
    Color outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};  // make text readable on images; transparent ones aren't drawn
};

// Draws text into `rect`. `scale` is the number of pixels per reference unit for text that is neither enlarged nor
// shrunk.
void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextInk& ink, const Rect& clip, const Paint& paint = {});

}
