#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// Checks what column types can't ensure, such as consistency between sheets. `tables` comes from WriteTables(). Adds
// errors to `faults`, one per line.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& faults);

// Reports songs that are missing in group.json, in its albums, or in musicdata.csv.
void CheckSongs(const Plan& plan, const Sheets& sheets, std::string& faults);

}
