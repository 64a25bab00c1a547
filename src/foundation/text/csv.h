#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

struct CsvRow : std::vector<std::string> {
    using vector::vector;
    std::string LineText;  // the original line
};

// Reads CSV text line by line. Quoted fields may contain commas and doubled quotes ("").
class CsvFileReader {
public:
    explicit CsvFileReader(std::string text) : text_(std::move(text)) {}
    static CsvFileReader Open(const std::string& fileName);  // throws if the file can't be read

    bool IsAtEnd() const { return position_ == text_.size(); }
    bool ReadRow(CsvRow& row);  // false at an empty line or the end; the fields of `row` are then unchanged

private:
    std::string text_;
    size_t position_ = 0;
};

namespace TypeUtility {

struct CsvToJsonParseInfo {
    // Plain fields are copied unchanged, so they must be valid JSON. The open and close types add a bracket without
    // consuming a CSV field. Entries with higher values are ignored.
    enum TYPE : int { Plain, String, ArrayOpen, ArrayClose, ObjectOpen, ObjectClose };
    std::string key;
    TYPE type = Plain;
};

// Converts CSV to a JSON array with one object per row. `headers` defines the members of each object; empty fields are
// omitted. Stops at the first empty line.
std::string CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers, bool useIndent,
                      int skipRows, int skipColumns);

}
}
