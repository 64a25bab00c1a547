/*
 * Parses a file row by row and passes the data rows to a callback together with the column names,
 * which come from the first row that isn't skipped. An error in any row is rethrown with its
 * position.
 */
#include "csv.h"

#include <fmt/core.h>

#include <stdexcept>

namespace velmorine::content {

void ReadCsv(const BuildContext& context, const std::string& path,
             const std::function<void(const CsvRow&, const CsvRow&)>& handleRow) {
    CsvFileReader reader(context.Read(path));
    CsvRow columnNames, cells;
    for (int lineNumber = 1; !reader.IsAtEnd(); ++lineNumber) try {
            if (!reader.ReadRow(cells) || cells[0].empty() || cells[0][0] == '#') continue;
            if (columnNames.empty()) {
                columnNames = cells;
                continue;
            }
            // Only longer rows are rejected here. A row with fewer cells than columns still
            // reaches `handleRow`.
            if (cells.size() > columnNames.size())
                throw std::runtime_error("this row has more cells than there are columns");
            for (auto& cell : cells)
                if (cell.starts_with(' '))
                    throw std::runtime_error("\"" + cell + "\" starts with a space: put texts with commas in quotes");
            handleRow(columnNames, cells);
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("{}:{}: {}", path, lineNumber, error.what()));
        }
}

}
