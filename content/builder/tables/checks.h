#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// Checks what column types can't ensure, such as consistency between sheets. `tables` comes from WriteTables(). Adds
// errors to `errors`, one per line.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& errors);

// Reports songs that are missing in group.json, in its albums, or in musicdata.csv.
void CheckSongs(const BuildContext& context, const Sheets& sheets, std::string& errors);

}
