#include "play/drawing/cut_sheet.h"

namespace velmorine {

using host::Rect, host::Vec2;

void CutSheet(UIAtlas& atlas, std::string_view sheet, int columns, int rows, const std::string& prefix, int first) {
    const auto* whole = atlas.GetSprite(sheet);
    if (!whole) return;
    const host::Sprite& picture = whole->picture;
    const Vec2 part{1.f / static_cast<float>(columns), 1.f / static_cast<float>(rows)};
    const Vec2 uv = picture.uv.size() * part;
    for (int i = 0; i < columns * rows; ++i) {
        const Vec2 cell{static_cast<float>(i % columns), static_cast<float>(rows - 1 - i / columns)};
        const Vec2 from = picture.uv.min + cell * uv;
        atlas.Add(prefix + std::to_string(first + i), {picture.texture, Rect{from, from + uv}, picture.size * part});
    }
}

}
