#pragma once
#include "rows.h"

namespace velmorine::content {

// Both functions throw if the server can't grant an item, so the error appears in the build instead of when a player
// earns the item. `giver` is the sheet that lists the item or its icon. `item` is the code of a row in providableitem.
void CheckItem(const Sheets& sheets, const std::string& giver, const std::string& item);
void CheckIcon(const Sheets& sheets, const std::string& giver, const std::string& icon);

}
