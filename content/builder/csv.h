#pragma once
#include "builder.h"
#include "foundation/text/csv.h"

namespace velmorine::content {

// Calls `read` for each row of a CSV file, with the column names from the first row. Skips empty lines and comments.
// Exceptions are rethrown with the file name and line number.
void ReadCsv(const Plan& plan, const std::string& file,
             const std::function<void(const CsvRow& columns, const CsvRow& cells)>& read);

}
