/*
 * Draws text that has already been laid out, as one quad per character. It picks a rendering
 * resolution, fetches each character's image at that size from GetGlyph, and passes it to the
 * batcher with a transform from rendered pixels to the screen. Shadow, outline and plain text are
 * separate passes over all characters.
 */
#include "host/draw/text.h"

#include "host/draw/font.h"

namespace velmorine::host {

// Returns the resolution at which to render characters. It is `canvasScale` times a power of two, chosen so that
// drawing stretches them horizontally by at most 20 percent.
static float RasterScale(const Affine& toScreen, float canvasScale) {
    const float ratio = std::hypot(toScreen.x.x, toScreen.x.y) / canvasScale;
    // With a canvas scale of 2 and a horizontal scale of 3, the ratio is 1.5 and the result 4; for
    // a ratio of 1.1 it stays 2. Text that changes size smoothly thus needs few rendered sizes. A
    // ratio of 0 would give a resolution of 0, by which DrawText divides.
    return ratio > 0 ? canvasScale * std::exp2(std::ceil(std::log2(ratio / 1.2f))) : canvasScale;
}

constexpr int maxRenderedSize = 500;  // in pixels; larger characters are rendered at this size and enlarged

void DrawText(Batcher& batcher, const TextLayout& text, const Affine& toScreen, const Rect& rect, Vec2 align,
              float scale, const TextColors& colors, const Rect& clip, const Paint& paint) {
    const float rasterScale = RasterScale(toScreen, scale);
    const bool isUnscaled = toScreen.x == Vec2{rasterScale, 0} && toScreen.y == Vec2{0, rasterScale};
    Affine glyphToScreen = toScreen;  // converts positions in the rendered characters to pixels on screen
    glyphToScreen.x = glyphToScreen.x * (1 / rasterScale), glyphToScreen.y = glyphToScreen.y * (1 / rasterScale);
    // An `align.y` of 1 puts the text at the top and 0 at the bottom. Text of height 40 in a
    // rectangle of height 100 starts 30 below the top at 0.5.
    const float top = rect.max.y - (rect.size().y - text.size.y) * (1 - align.y);

    auto drawGlyphs = [&](GlyphForm form, Color color, Vec2 shift) {
        for (size_t line = 0; line < text.lines.size(); ++line) {
            const float left = rect.min.x + (rect.size().x - text.lines[line].width) * align.x;
            // The characters of a line end where the next line begins, so lines must be in the
            // order of their characters.
            const size_t end = line + 1 < text.lines.size() ? text.lines[line + 1].firstGlyph : text.glyphs.size();
            for (size_t i = text.lines[line].firstGlyph; i < end; ++i) {
                const TextLayout::Glyph& placedGlyph = text.glyphs[i];
                const int pixelSize = std::lround(placedGlyph.size * rasterScale);
                if (pixelSize < 1) continue;
                const int renderedSize = std::min(pixelSize, maxRenderedSize);
                const Glyph& glyph = GetGlyph(placedGlyph.id, placedGlyph.bold, renderedSize, form);
                if (!glyph.sprite.texture) continue;
                glyphToScreen.origin = toScreen(Vec2{left, top} + placedGlyph.position + shift * placedGlyph.size);
                // Whole pixel positions keep unscaled characters sharp, since each rendered pixel
                // then meets exactly one screen pixel.
                if (isUnscaled)
                    glyphToScreen.origin = {std::round(glyphToScreen.origin.x), std::round(glyphToScreen.origin.y)};
                Color tint = color;
                if (placedGlyph.hasOwnColor && form == GlyphForm::Plain) tint = placedGlyph.color, tint.a *= color.a;
                else if (placedGlyph.hasOwnColor)
                    tint.a *= Color(placedGlyph.color).a;  // transparent text must not have a visible outline or shadow
                // A character of 1200 pixels is rendered at 500 and enlarged 2.4 times.
                const float enlargement = float(pixelSize) / float(renderedSize);
                const Rect glyphRect{glyph.offset * enlargement, (glyph.offset + glyph.sprite.size) * enlargement};
                batcher.DrawQuad(glyphToScreen, glyphRect, glyph.sprite, glyph.sprite.uv, tint, clip, paint);
            }
        }
    };
    auto fadeWithText = [&](Color color) { return color.a *= colors.color.a, color; };
    // Finishing each pass before the next keeps one character's shadow or outline from covering
    // its neighbour's face.
    if (colors.shadow.a > 0) drawGlyphs(GlyphForm::Shadow, fadeWithText(colors.shadow), {0, -0.06f});
    if (colors.outline.a > 0) drawGlyphs(GlyphForm::Outline, fadeWithText(colors.outline), {});
    drawGlyphs(GlyphForm::Plain, colors.color, {});
}

}
