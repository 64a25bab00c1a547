/*
 * Adds each cell of a sprite sheet to the atlas as a numbered sprite on the same texture; an
 * unknown sheet adds nothing.
 */
#include "play/drawing/cut_sheet.h"

namespace velmorine {

using host::Rect, host::Vec2;

void CutSheet(UIAtlas& atlas, std::string_view sheetName, int columns, int rows, const std::string& namePrefix,
              int firstNumber) {
    const auto* sheetSprite = atlas.GetSprite(sheetName);
    if (!sheetSprite) return;
    const host::Sprite& picture = sheetSprite->picture;
    const Vec2 cellScale{1.f / static_cast<float>(columns), 1.f / static_cast<float>(rows)};
    const Vec2 cellUv = picture.uv.size() * cellScale;
    for (int i = 0; i < columns * rows; ++i) {
        // Numbering starts in the row with the highest uv y. With 4 columns and 2 rows, i = 5
        // gives column 1, row 0.
        const Vec2 gridPos{static_cast<float>(i % columns), static_cast<float>(rows - 1 - i / columns)};
        const Vec2 uvMin = picture.uv.min + gridPos * cellUv;
        atlas.Add(namePrefix + std::to_string(firstNumber + i),
                  {picture.texture, Rect{uvMin, uvMin + cellUv}, picture.size * cellScale});
    }
}

}
