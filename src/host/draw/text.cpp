#include "host/draw/text.h"

#include "host/draw/font.h"

namespace velmorine::host {

// Text that is enlarged by more than 20 percent gets sharper glyphs. An object that only bounces keeps its glyphs.
static float RasterScale(const Affine& toScreen, float scale) {
    const float ratio = std::hypot(toScreen.x.x, toScreen.x.y) / scale;
    return ratio > 0 ? scale * std::exp2(std::ceil(std::log2(ratio / 1.2f))) : scale;
}

void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextInk& ink, const Rect& clip, const Paint& paint) {
    const float raster = RasterScale(toScreen, scale);
    const bool upright = toScreen.x == Vec2{raster, 0} && toScreen.y == Vec2{0, raster};
    Affine pen = toScreen;  // in pixels, because glyphs of upright text must not be resampled
    pen.x = pen.x * (1 / raster), pen.y = pen.y * (1 / raster);
    const float top = rect.max.y - (rect.size().y - text.size.y) * (1 - align.y);

    auto draw = [&](GlyphForm form, Color color, Vec2 shift) {
        for (size_t line = 0; line < text.lines.size(); ++line) {
            const float left = rect.min.x + (rect.size().x - text.lines[line].width) * align.x;
            const size_t end = line + 1 < text.lines.size() ? text.lines[line + 1].firstGlyph : text.glyphs.size();
            for (size_t i = text.lines[line].firstGlyph; i < end; ++i) {
                const TextLayout::Glyph& placed = text.glyphs[i];
                const int pixels = std::lround(placed.size * raster);
                if (pixels < 1) continue;
                const Glyph& glyph = GlyphOf(placed.id, placed.bold, std::min(pixels, 500), form);
                if (!glyph.sprite.texture) continue;
                pen.origin = toScreen(Vec2{left, top} + placed.at + shift * placed.size);
                if (upright) pen.origin = {std::round(pen.origin.x), std::round(pen.origin.y)};
                Color tint = color;
                if (placed.colored && form == GlyphForm::Plain) tint = placed.color, tint.a *= color.a;
                else if (placed.colored) tint.a *= Color(placed.color).a;  // transparent text has no shadow either
                batcher.Quad(pen, {glyph.offset, glyph.offset + glyph.sprite.size}, glyph.sprite, glyph.sprite.uv, tint,
                             clip, paint);
            }
        }
    };
    auto under = [&](Color color) { return color.a *= ink.color.a, color; };  // fades with the text
    if (ink.shadow.a > 0) draw(GlyphForm::Shadow, under(ink.shadow), {0, -0.06f});
    if (ink.outline.a > 0) draw(GlyphForm::Outline, under(ink.outline), {});
    draw(GlyphForm::Plain, ink.color, {});
}

}
