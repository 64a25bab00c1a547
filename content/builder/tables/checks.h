#pragma once
#include "rows.h"

#include <map>
#include <string>

namespace velmorine::content {

// What the game relies on beyond the kinds of the columns: that rows of several sheets fit together. Takes the sheets
// as WriteTables gives them, and tells in `faults` what does not fit, a line for each.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& faults);

// A song is a score, its entry in group.json and its row in musicdata.csv: tells which of them is missing.
void CheckSongs(const Plan& plan, const Sheets& sheets, std::string& faults);

}
