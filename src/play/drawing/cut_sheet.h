#pragma once
#include "widgets/image/atlas.h"

namespace velmorine {

// Splits a sheet of equally large sprites, row by row from the top left, and adds each sprite to the atlas: "digit_0",
// "digit_1" … for the prefix "digit_".
void CutSheet(UIAtlas& atlas, std::string_view sheet, int columns, int rows, const std::string& prefix, int first = 0);

}
