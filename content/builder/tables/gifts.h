#pragma once
#include "rows.h"

namespace velmorine::content {

// Throw if the server can't give an item: otherwise, the error would only appear once a player has earned it. `giver`
// is the sheet that lists the item or its icon. `item` is a row of providableitem.
void CheckItem(const Sheets& sheets, const std::string& giver, const std::string& item);
void CheckIcon(const Sheets& sheets, const std::string& giver, const std::string& icon);

}
