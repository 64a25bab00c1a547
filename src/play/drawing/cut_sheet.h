#pragma once
#include "widgets/image/atlas.h"

namespace velmorine {

// Splits a sprite sheet into equal cells, row by row from the top left, and adds them to the atlas. Their names consist
// of `namePrefix` and a number, starting at `firstNumber`.
void CutSheet(UIAtlas& atlas, std::string_view sheetName, int columns, int rows, const std::string& namePrefix,
              int firstNumber = 0);

}
