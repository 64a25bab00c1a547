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
    explicit CsvFileReader(std::string text) : text_(std::move(text)) {}
    static CsvFileReader Open(const std::string& fileName);  // throws if it cannot be read

    bool IsAtEnd() const { return at_ == text_.size(); }
    bool ReadRow(CsvRow& row);  // false at the end and for an empty line: the row keeps its fields

private:
    std::string text_;
    size_t at_ = 0;
};

namespace TypeUtility {

struct CsvToJsonParseInfo {
    // A plain field stands as it is, so it has to be JSON. A bracket takes no field; a higher number is passed over.
    enum TYPE : int { Plain, String, ArrayOpen, ArrayClose, ObjectOpen, ObjectClose };
    std::string key;
    TYPE type = Plain;
};

// A JSON array with an object for each row up to the first empty line, laid out by `headers`. An empty field leaves its
// member out.
std::string CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers, bool useIndent,
                      int skipRows, int skipColumns);

}
}
