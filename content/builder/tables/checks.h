#pragma once
#include <map>
#include <string>

namespace velmorine::content {

// What the game relies on beyond the kinds of the columns: that rows of several sheets fit together. Takes the sheets
// as WriteTables gives them, and tells in `faults` what does not fit, a line for each.
void CheckTables(const std::map<std::string, std::string>& tables, std::string& faults);

}
