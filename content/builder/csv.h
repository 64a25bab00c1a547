#pragma once
#include "builder.h"
#include "foundation/text/csv.h"

namespace velmorine::content {

// Calls `handleRow` for each row below the column names. Skips comments and rows whose first cell is empty. Exceptions
// from `handleRow` are rethrown with the file name and line number.
void ReadCsv(const BuildContext& context, const std::string& path,
             const std::function<void(const CsvRow& columnNames, const CsvRow& cells)>& handleRow);

}
