#pragma once
#include "builder.h"
#include "foundation/text/csv.h"

namespace velmorine::content {

// Hands over each row of a table that somebody writes by hand, with the names of its columns, which are the first row.
// Empty lines and comments are passed over. What `read` throws is thrown with the row's place.
void ReadCsv(const Plan& plan, const std::string& file,
             const std::function<void(const CsvRow& columns, const CsvRow& cells)>& read);

}
