#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

struct CsvRow : std::vector<std::string> {
    using vector::vector;
    std::string LineText;  // as it was read
};

// Reads comma-separated text line by line. A field in double quotes may hold commas and, doubled, quotes.
class CsvFileReader {
public:
    explicit CsvFileReader(std::string_view text) : rest_(text) {}
    bool ReadRow(CsvRow& row);  // false at the end; an empty line gives a row without fields

private:
    std::string_view rest_;
};

namespace TypeUtility {

struct CsvToJsonParseInfo {
    enum TYPE { Plain, String, ArrayOpen, ArrayClose, ObjectOpen, ObjectClose };  // a bracket takes no field
    std::string key;
    TYPE type = Plain;
};

// A JSON array with an object for each row, laid out by `headers`. An empty field leaves its member out.
std::string CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers, bool useIndent,
                      int skipRows, int skipColumns);

}
}
