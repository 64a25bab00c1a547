#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// Checks what column types can't ensure, such as consistency between sheets. `tables` comes from WriteTables(). Appends
// the problems to `errors`.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& errors);

// Reports songs that are missing from group.json, from its albums, or from musicdata.csv.
void CheckSongs(const BuildContext& context, const Sheets& sheets, std::string& errors);

}
