#pragma once
#include "host/draw/batcher.h"
#include "host/draw/text_layout.h"

namespace velmorine::host {

struct TextInk {
    Color color;
    Color outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};  // for texts over pictures; clear ones are not drawn
};

// Draws a text into `rect`. `scale` is how many pixels a reference unit usually has there: glyphs are rasterised for it
// and not anew in each step of an object that grows.
void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextInk& ink, const Rect& clip, const Paint& paint = {});

}
