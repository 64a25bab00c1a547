#include "foundation/text/csv.h"

#include "foundation/file/storage.h"
#include "foundation/text/split.h"
#include "foundation/text/string_extension.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <stdexcept>

namespace velmorine {

CsvFileReader CsvFileReader::Open(const std::string& fileName) {
    auto text = io::Storage::ReadAllText(fileName);
    if (!text) throw std::runtime_error("can't read " + fileName);
    return CsvFileReader(std::move(*text));
}

bool CsvFileReader::ReadRow(CsvRow& row) {
    std::string_view remainingText = std::string_view(text_).substr(position_), line = ConsumeLine(remainingText);
    position_ = text_.size() - remainingText.size();
    row.LineText = line;
    if (line.empty()) return false;

    row.clear();
    for (bool hasMoreFields = true; hasMoreFields;) {
        std::string& field = row.emplace_back();
        if (line.starts_with('"')) {
            size_t position = 1;
            for (; position < line.size() && (line[position] != '"' || line.substr(position, 2) == "\"\"");
                 ++position) {
                field += line[position];
                if (line[position] == '"') ++position;
            }
            // Skips any text between the closing quote and the next comma.
            line.remove_prefix(std::min(position, line.size()));
        } else {
            field = line.substr(0, line.find(','));
        }
        const size_t comma = line.find(',');
        hasMoreFields = comma != line.npos;
        if (hasMoreFields) line.remove_prefix(comma + 1);
    }
    return true;
}

std::string TypeUtility::CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers,
                                   bool useIndent, int skipRows, int skipColumns) {
    using enum CsvToJsonParseInfo::TYPE;
    const auto quote = [](const std::string& value) {
        return nlohmann::json(value).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    };
    CsvFileReader reader{std::string(text)};
    CsvRow row;
    for (int i = 0; i < skipRows; ++i) reader.ReadRow(row);

    std::string json = "[";
    const auto closeBracket = [&json](char bracket) {  // appends the bracket, replacing a trailing comma
        if (json.back() == ',') json.pop_back();
        json += bracket;
    };
    while (reader.ReadRow(row)) {
        json += '{';
        size_t column = skipColumns;
        for (auto& [key, type] : headers) {
            if (type > ObjectClose) continue;
            if (type == ArrayClose || type == ObjectClose) {
                closeBracket(type == ArrayClose ? ']' : '}'), json += ',';
                continue;
            }
            const bool isField = type == Plain || type == String;
            if (isField && column >= row.size())
                throw std::runtime_error(fmt::format("Field count must match header count. row.Count:{}, dataColumn:{}",
                                                     row.size(), column));
            const std::string field = isField ? row[column++] : "";
            if (isField && field.empty()) continue;
            // If the text is indented, FormatJson adds the space after the colon.
            if (!key.empty()) json += quote(key) + (useIndent ? ":" : ": ");
            if (isField) json += (type == String ? quote(field) : field) + ',';
            else json += type == ArrayOpen ? '[' : '{';
        }
        closeBracket('}'), json += ',';
    }
    closeBracket(']');
    return useIndent ? StringExtension::FormatJson(json) + '\n' : json;
}

}
