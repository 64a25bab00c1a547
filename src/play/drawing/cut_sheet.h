#pragma once
#include "widgets/image/atlas.h"

namespace velmorine {

// Splits a sheet of equally large sprites, row by row from the top left, and adds each sprite to the atlas. With the
// prefix "digit_", they are named "digit_0", "digit_1" and so on. The numbers start at `first`.
void CutSheet(UIAtlas& atlas, std::string_view sheet, int columns, int rows, const std::string& prefix, int first = 0);

}
