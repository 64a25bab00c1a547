#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace velmorine {

struct CsvRow : std::vector<std::string> {
    using vector::vector;
    std::string LineText;  // the original line
};

// Reads comma-separated text line by line. Quoted fields may contain commas, and double quotes if they are doubled.
class CsvFileReader {
public:
    explicit CsvFileReader(std::string text) : text_(std::move(text)) {}
    static CsvFileReader Open(const std::string& fileName);  // throws if it cannot be read

    bool IsAtEnd() const { return position_ == text_.size(); }
    bool ReadRow(CsvRow& row);  // false at the end or for an empty line; `row` then keeps its fields

private:
    std::string text_;
    size_t position_ = 0;
};

namespace TypeUtility {

struct CsvToJsonParseInfo {
    // Plain fields are copied unchanged, so they must be valid JSON. The four bracket types don't consume a field.
    // Higher values are ignored.
    enum TYPE : int { Plain, String, ArrayOpen, ArrayClose, ObjectOpen, ObjectClose };
    std::string key;
    TYPE type = Plain;
};

// Converts each row up to the first empty line to an object with the members in `headers`. Returns a JSON array of
// these objects. Empty fields are omitted.
std::string CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers, bool useIndent,
                      int skipRows, int skipColumns);

}
}
