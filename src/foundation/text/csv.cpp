#include "foundation/text/csv.h"

#include "foundation/text/split.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <stdexcept>

namespace velmorine {

bool CsvFileReader::ReadRow(CsvRow& row) {
    row.clear(), row.LineText.clear();
    if (rest_.empty()) return false;
    std::string_view line = CutLine(rest_);
    row.LineText = line;

    for (bool more = !line.empty(); more;) {
        std::string& field = row.emplace_back();
        if (line.starts_with('"')) {
            size_t at = 1;
            for (; at < line.size() && (line[at] != '"' || line.substr(at, 2) == "\"\""); ++at) {
                field += line[at];
                if (line[at] == '"') ++at;
            }
            line.remove_prefix(std::min(at, line.size()));  // what follows the closing quote is dropped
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
    using Json = nlohmann::ordered_json;
    struct Level {
        std::string key;
        Json json;
    };
    CsvFileReader reader(text);
    CsvRow row;
    for (int i = 0; i < skipRows; ++i) reader.ReadRow(row);
    Json rows = Json::array();
    while (reader.ReadRow(row)) {
        if (row.empty()) continue;
        std::vector<Level> open{{"", Json::object()}};
        const auto add = [&](const std::string& key, Json value) {
            if (open.back().json.is_array()) open.back().json.push_back(std::move(value));
            else open.back().json[key] = std::move(value);
        };
        const auto close = [&] {
            Level done = std::move(open.back());
            open.pop_back();
            add(done.key, std::move(done.json));
        };
        size_t column = skipColumns;
        for (auto& [key, type] : headers) {
            if (type == CsvToJsonParseInfo::ArrayOpen) open.push_back({key, Json::array()});
            else if (type == CsvToJsonParseInfo::ObjectOpen) open.push_back({key, Json::object()});
            else if (type != CsvToJsonParseInfo::Plain && type != CsvToJsonParseInfo::String) {
                if (open.size() > 1) close();
            } else {
                if (column >= row.size())
                    throw std::runtime_error(fmt::format(
                        "Field count must match header count. row.Count:{}, dataColumn:{}", row.size(), column));
                const std::string& field = row[column++];
                if (field.empty()) continue;
                Json plain = type == CsvToJsonParseInfo::Plain ? Json::parse(field, nullptr, false) : Json(field);
                add(key, plain.is_discarded() ? Json(field) : std::move(plain));
            }
        }
        while (open.size() > 1) close();
        rows.push_back(std::move(open[0].json));
    }
    return rows.dump(useIndent ? 4 : -1, ' ', false, Json::error_handler_t::replace);
}

}
