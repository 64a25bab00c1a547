#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// Checks what column types can't ensure, such as consistency between sheets. `tables` comes from WriteTables(). Adds
// errors to `faults`, one per line.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& faults);

// Reports incomplete songs. Each song needs a score, an entry in group.json and a row in musicdata.csv.
void CheckSongs(const Plan& plan, const Sheets& sheets, std::string& faults);

}
