#pragma once
#include "widgets/image/atlas.h"

namespace velmorine {

// Makes a sheet of equally large pictures, in rows from its upper left corner, single pictures of its atlas:
// "digit_0", "digit_1" … for a prefix "digit_".
void CutSheet(UIAtlas& atlas, std::string_view sheet, int columns, int rows, const std::string& prefix, int first = 0);

}
