#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// Checks what the types of the columns can't ensure, such as that the rows of different sheets match. `tables` comes
// from WriteTables(). Adds errors to `faults`, one per line.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& faults);

// A song consists of a score, an entry in group.json and a row in musicdata.csv. Reports which of them is missing.
void CheckSongs(const Plan& plan, const Sheets& sheets, std::string& faults);

}
