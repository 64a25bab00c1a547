#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

struct CsvRow : std::vector<std::string> {
    using vector::vector;
    std::string LineText;  // the unparsed line
};

// Reads CSV text line by line. Quoted fields can contain commas.
class CsvFileReader {
public:
    explicit CsvFileReader(std::string text) : text_(std::move(text)) {}
    static CsvFileReader Open(const std::string& fileName);  // throws an exception if the file can't be read

    bool IsAtEnd() const { return position_ == text_.size(); }
    // At an empty line or at the end of the text, returns false and leaves the fields of `row` unchanged.
    bool ReadRow(CsvRow& row);

private:
    std::string text_;
    size_t position_ = 0;
};

namespace TypeUtility {

struct CsvToJsonParseInfo {
    // How a CSV field is written to the JSON text. Plain fields are copied as they are, so they must be valid JSON. The
    // last four types don't read a field, but write a bracket.
    enum TYPE : int { Plain, String, ArrayOpen, ArrayClose, ObjectOpen, ObjectClose };
    std::string key;
    TYPE type = Plain;
};

// Converts CSV text to a JSON array with one object per line. `headers` lists the names and types of the fields. Stops
// at the first empty line.
std::string CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers, bool useIndent,
                      int skipRows, int skipColumns);

}
}
