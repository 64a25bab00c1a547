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
    std::string_view rest = std::string_view(text_).substr(at_), line = CutLine(rest);
    at_ = text_.size() - rest.size();
    row.LineText = line;
    if (line.empty()) return false;

    row.clear();
    for (bool more = true; more;) {
        std::string& field = row.emplace_back();
        if (line.starts_with('"')) {
            size_t at = 1;
            for (; at < line.size() && (line[at] != '"' || line.substr(at, 2) == "\"\""); ++at) {
                field += line[at];
                if (line[at] == '"') ++at;
            }
            line.remove_prefix(std::min(at, line.size()));  // text after the closing quote is ignored
        } else {
            field = line.substr(0, line.find(','));
        }
        const size_t comma = line.find(',');
        more = comma != line.npos;
        if (more) line.remove_prefix(comma + 1);
    }
    return true;
}

std::string TypeUtility::CsvToJson(std::string_view text, const std::vector<CsvToJsonParseInfo>& headers,
                                   bool useIndent, int skipRows, int skipColumns) {
    using enum CsvToJsonParseInfo::TYPE;
    const auto quoted = [](const std::string& written) {
        return nlohmann::json(written).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    };
    CsvFileReader reader{std::string(text)};
    CsvRow row;
    for (int i = 0; i < skipRows; ++i) reader.ReadRow(row);

    std::string json = "[";
    const auto close = [&json](char bracket) {  // removes the comma after the last value
        if (json.back() == ',') json.pop_back();
        json += bracket;
    };
    while (reader.ReadRow(row)) {
        json += '{';
        size_t column = skipColumns;
        for (auto& [key, type] : headers) {
            if (type > ObjectClose) continue;
            if (type == ArrayClose || type == ObjectClose) {
                close(type == ArrayClose ? ']' : '}'), json += ',';
                continue;
            }
            const bool isField = type == Plain || type == String;
            if (isField && column >= row.size())
                throw std::runtime_error(fmt::format("Field count must match header count. row.Count:{}, dataColumn:{}",
                                                     row.size(), column));
            const std::string field = isField ? row[column++] : "";
            if (isField && field.empty()) continue;
            if (!key.empty()) json += quoted(key) + (useIndent ? ":" : ": ");  // FormatJson adds the space
            if (isField) json += (type == String ? quoted(field) : field) + ',';
            else json += type == ArrayOpen ? '[' : '{';
        }
        close('}'), json += ',';
    }
    close(']');
    return useIndent ? StringExtension::FormatJson(json) + '\n' : json;
}

}
