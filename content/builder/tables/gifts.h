#pragma once
#include "rows.h"

namespace velmorine::content {

// What the server can't give fails only when somebody has earned it, so it is thrown here. `giver` is the sheet that
// names an item, a row of providableitem, or the icon that stands for one.
void CheckItem(const Sheets& sheets, const std::string& giver, const std::string& item);
void CheckIcon(const Sheets& sheets, const std::string& giver, const std::string& icon);

}
