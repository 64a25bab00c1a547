#pragma once
#include "host/draw/batcher.h"
#include "host/draw/text_layout.h"

namespace velmorine::host {

struct TextColors {
    Color color;
    Color outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};  // keep the text readable on images; not drawn if transparent
};

// Draws text into `rect`. `scale` is the number of pixels per reference unit for text that isn't scaled itself.
void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextColors& colors, const Rect& clip, const Paint& paint = {});

}
