#pragma once
#include "builder.h"
#include "foundation/text/csv.h"

namespace velmorine::content {

// Reads a table that was written by hand, and passes each row to `read` with the column names from the first row. Skips
// empty lines and comments. Exceptions are rethrown with the file and line.
void ReadCsv(const Plan& plan, const std::string& file,
             const std::function<void(const CsvRow& columns, const CsvRow& cells)>& read);

}
