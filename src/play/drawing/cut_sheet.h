#pragma once
#include "widgets/image/atlas.h"

namespace velmorine {

// Splits a sheet of equal-sized sprites, row by row from the top left, and adds them to the atlas. Their names consist
// of `prefix` and a number, starting at `first`.
void CutSheet(UIAtlas& atlas, std::string_view sheet, int columns, int rows, const std::string& prefix, int first = 0);

}
