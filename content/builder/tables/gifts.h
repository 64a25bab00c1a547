#pragma once
#include "rows.h"

namespace velmorine::content {

// Both functions throw if the server can't grant an item, so the error appears in the build instead of in the game.
// `sourceSheet` is the sheet that lists the item or its icon. `itemCode` is the code of a row in providableitem.
void RequireGrantableItem(const Sheets& sheets, const std::string& sourceSheet, const std::string& itemCode);
void RequireGrantableIcon(const Sheets& sheets, const std::string& sourceSheet, const std::string& iconCode);

}
