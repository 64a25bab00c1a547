/*
 * Converts the cells of all sheets to JSON tables, guided by the type of each column. WriteTables
 * creates a CellWriter, whose constructor loads the basic tables and registers the codes of all
 * rows, so that links can be checked whatever the order of the sheets. Converting texts and files
 * also adds rows to `localedata` and `urls`, so tables are serialised only after the last cell.
 * Problems with single cells are collected in `errors`, while a duplicate row code stops the work
 * at once.
 */
#include "cells.h"

#include "../../../server/packing.h"
#include "../../../server/server_tables.h"
#include "../words.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "foundation/time/time_extension.h"
#include "gifts.h"
#include "masterdata/sheets/sheet.h"
#include "native/chart/chart.h"
#include "rows.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <set>
#include <stdexcept>

namespace velmorine::content {
namespace {

using Json = nlohmann::ordered_json;

constexpr int64_t firstTextCode = 20'000'000'000;  // first code for texts in tables; other texts have lower codes

// Converts a cell to a Boolean or a number if it looks like one, but keeps integers with leading zeros as text.
Json CellToJson(const std::string& cell) {
    if (cell == "true" || cell == "false") return cell == "true";
    // Writing the number again must give the same text: "007" would come back as "7", so it stays
    // text.
    if (const auto number = ParseInteger<int64_t>(cell); number && std::to_string(*number) == cell) return *number;
    char* end = nullptr;
    const double decimal = std::strtod(cell.c_str(), &end);
    // strtod also accepts forms such as "1e5" or "nan", which the set of characters rules out.
    // "12.50" becomes 12.5, but "1.2.3" stays text because parsing stops at the second dot.
    // Integers too long for 64 bits have no dot and stay text too.
    if (!*end && cell.find_first_not_of("-.0123456789") == cell.npos && cell.find('.') != cell.npos) return decimal;
    return WithLineBreaks(cell);
}

// Tries the formats in turn; DateNone means that a format doesn't fit. The result is in
// milliseconds.
int64_t ParseDateMs(const std::string& cell) {
    for (const char* format : {"yyyy-MM-dd", "yyyy-MM-dd HH:mm"})
        if (const DateTime date = TimeExtension::ToDate(cell, format); date != DateNone)
            return TimeExtension::DateTimeToUnixTimeMs(date);
    throw std::runtime_error("\"" + cell + "\" is not a date such as 2026-03-01 or 2026-03-01 18:00");
}

// Counts the notes on the lanes of the chart's layout. A long note counts once for each of its points.
int CountNotes(const std::string& chartBytes) {
    std::string error;
    const auto chart = Chart::Read(chartBytes, "", error);
    if (!chart) throw std::runtime_error(error);
    // The step selects the channels from 0 to 12 that count: all 13 for type 113, the seven even
    // ones for type 107, and otherwise 0, 4, 8 and 12.
    const int channelStep = chart->info.type == 113 ? 1 : chart->info.type == 107 ? 2 : 4;
    int noteCount = 0;
    for (int channel = 0; channel <= 12; channel += channelStep) noteCount += chart->channels[channel].eventCount;
    return noteCount;
}

// Holds the tables while they grow. It keeps a reference to the context, which must outlive it.
class CellWriter {
public:
    explicit CellWriter(const BuildContext& context) : context_(context), sheets_(ReadSheets(context)) {
        const Json basicData = Json::parse(context.Read(context.assets / "qv/data/b.json"));
        tables_["gameconfigdata"] = basicData.at("config");
        tables_["localedata"] = basicData.at("locale");
        tables_["localepopupdata"] = basicData.at("popupLocale");
        // Creates the table even if no cell refers to a file, so that it is written either way.
        tables_["urls"] = Json::array();
        // `dump` turns the number 4 into "4", the form in which the sheets' codes are stored and
        // compared.
        for (auto& localeRow : tables_["localedata"]) codesBySheet_["localedata"].insert(localeRow.at("code").dump());
        for (auto& sheet : sheets_.all)
            for (auto& row : sheet.rows)
                if (!codesBySheet_[sheet.name].insert(row.code).second)
                    throw std::runtime_error(fmt::format(
                        "{} {}: this number is already used in content/texts: choose another one for the help page",
                        sheet.name, row.code));
    }

    std::map<std::string, std::string> WriteAllTables(std::string& errors) {
        std::set<std::string> reportedErrors;  // avoids repeating an error for every date of a calendar
        for (auto& sheet : sheets_.all) {
            // Rows are appended to a table that b.json already supplied, such as `localedata`;
            // other sheets start empty.
            Json& table = tables_.try_emplace(sheet.name, Json::array()).first->second;
            for (auto& row : sheet.rows) {
                Json& outputRow = table.emplace_back();
                outputRow["code"] = CellToJson(row.code);
                // Each cell has its own `try`, so a bad one is left out and the rest are still
                // checked.
                for (auto& [column, cell] : row.cells) try {
                        if (sheet.name == "localedata" && column.name == DRAWN_TITLE) continue;
                        outputRow[column.name] = ConvertCell(sheet, row, column, cell);
                    } catch (const std::exception& error) {
                        // Uses the code from before the calendars were expanded. All dates made
                        // from one row thus give the same message, which the set lets through
                        // once.
                        const std::string message =
                            fmt::format("\n  {} {}: {}: {}", sheet.name, row.originalCode, column.name, error.what());
                        if (reportedErrors.insert(message).second) errors += message;
                    }
            }
        }
        std::map<std::string, std::string> jsonBySheet;
        for (auto& [name, table] : tables_) jsonBySheet[name] = SerialiseAndCheck(name, table, errors);
        return jsonBySheet;
    }

private:
    // Fixed types come first; what remains must be a gift or a link such as ">localedata". Links
    // are only checked, and the cell itself is written: "4" as a number, "4,7" as text.
    Json ConvertCell(const Sheet& sheet, const Row& row, const Column& column, const std::string& cell) {
        if (column.type.empty()) return CellToJson(cell);
        if (column.type == "date") return ParseDateMs(cell);
        if (column.type == "video") return cell;
        if (column.type == "file") return std::to_string(AddServedFile(cell));
        if (column.type == "notes") return CountNotes(context_.Read(context_.assets / cell));
        if (column.type.starts_with("pages ")) return ConvertHelpPages(column, cell);
        // The columns for the three languages share one name, and each call returns the same code,
        // so the output row gets a single entry for them.
        if (column.type == "ko" || column.type == "ja" || column.type == "en")
            return AddText(fmt::format("{}/{}/{}", sheet.name, row.code, column.name), column, row);
        const bool isGift = column.type == "gift";
        if (!isGift && !column.type.starts_with('>'))
            throw std::runtime_error("unknown type of column: " + column.type);
        for (auto& code : ParseLinkedCodes(isGift ? "extraresourcedata" : column.type.substr(1), cell))
            if (isGift) RequireGrantableIcon(sheets_, sheet.name, code);
            else if (column.type == ">providableitem") RequireGrantableItem(sheets_, sheet.name, code);
        return CellToJson(cell);
    }

    // Returns help pages as a JSON string, which the game parses. Each page has an image with a text below it.
    std::string ConvertHelpPages(const Column& column, const std::string& cell) {
        Json pages = Json::array();
        for (auto& pageCode : SplitWords(cell)) {
            // Called only for its check, which throws if the text has no row.
            ParseLinkedCodes("localedata", pageCode);
            pages.push_back({{"description", ParseInteger<int64_t>(pageCode).value_or(0)}});
        }
        // Matches images to pages by position, so ServedFileNames must return one name for each
        // page, in the order of the words in the cell.
        for (size_t i = 0; auto& file : ServedFileNames(column, cell))
            pages[i++]["image"] = std::to_string(AddServedFile(file));
        return pages.dump();
    }

    // Returns the codes in a cell, such as "4", "4,7" or [{"p":4,"q":100}]. Throws if one of them has no row in the
    // sheet.
    std::vector<std::string> ParseLinkedCodes(const std::string& sheetName, const std::string& cell) {
        std::vector<std::string> codes;
        // Spaces before a code are dropped, so "4, 7" gives "4" and "7". For an entry of nothing
        // but spaces, find_first_not_of returns npos, and `min` limits it to a valid position.
        if (cell[0] == '[')
            for (auto& entry : Json::parse(cell)) codes.push_back(entry.at("p").dump());
        else
            for (auto code : Split(cell, ","))
                codes.emplace_back(code.substr(std::min(code.find_first_not_of(' '), code.size())));
        for (auto& code : codes)
            if (!codesBySheet_[sheetName].contains(code))
                throw std::runtime_error(fmt::format("{} has no row {}", sheetName, code));
        return codes;
    }

    int64_t AddText(const std::string& textPath, const Column& column, const Row& row) {
        // Depends only on sheet, row code and column name, so a text keeps its code when its
        // wording changes.
        const int64_t code = firstTextCode + server::VersionOf(textPath);
        // The first language column adds the row with all translations; calls for the other
        // languages end here.
        if (addedTextPaths_.contains(textPath)) return code;
        const auto translation = [&](const char* language) {
            const auto found = row.cells.find({column.name, language});
            if (found == row.cells.end())
                throw std::runtime_error(fmt::format("this text is missing in \"{}\"", language));
            return WithLineBreaks(found->second);
        };
        // Marked before the translations are looked up, so a missing one is reported for the first
        // column and not again for the others.
        addedTextPaths_.insert(textPath);
        if (!codesBySheet_["localedata"].insert(std::to_string(code)).second)
            throw std::runtime_error("the text's automatic code is already in use: change the code of the row");
        tables_["localedata"].push_back(
            {{"code", code}, {"koKR", translation("ko")}, {"jaJP", translation("ja")}, {"enUS", translation("en")}});
        return code;
    }

    int64_t AddServedFile(const std::string& name) {
        const std::string path = ServedFilePath(name);
        // The code comes from the path and the version below from the bytes: a changed file keeps
        // its code but gets a new address.
        const int64_t code = server::VersionOf(path);
        if (!codesBySheet_["urls"].insert(std::to_string(code)).second) {
            // A known code is fine if it belongs to the same file, which several cells may use.
            // With a different path, two files would share one row.
            if (pathsByCode_[code] != path)
                throw std::runtime_error("the file's automatic code is already in use: rename the file");
            return code;
        }
        pathsByCode_[code] = path;
        const std::string bytes = context_.Read(context_.assets / path);
        const std::string version = fmt::format("v={}", server::VersionOf(bytes));
        // Removes "server/", which has 7 characters: "server/live/a.png" is addressed as
        // "live/a.png".
        const std::string urlPath = path.starts_with("server/") ? path.substr(7) : path;
        tables_["urls"].push_back({{"code", code},
                                   {"url", fmt::format("{}{}?{}", server::ADDRESS_PLACEHOLDER, urlPath, version)},
                                   {"version", version},
                                   {"size", bytes.size()},
                                   {"isExist", true}});
        return code;
    }

    // Serialises a table as JSON. If the game reads the table, also parses it with the game's own row type, which
    // reveals unknown columns.
    static std::string SerialiseAndCheck(const std::string& sheetName, const Json& table, std::string& errors) {
        const std::string json = table.dump();
        const velmorine::Sheet* sheet = FindSheet(sheetName);
        // Tables for the server have no row type in the game to be compared with, so they skip the
        // checks.
        if (server::IsServerSheet(sheetName)) return json;
        if (!sheet) return errors += fmt::format("\n  the game has no table called {}", sheetName), json;
        const auto rows = sheet->createRows();
        std::string readErrors;
        rows->Read(json, readErrors);
        if (!readErrors.empty()) errors += fmt::format("\n  {}: {}", sheetName, readErrors);
        std::set<std::string> knownColumns, unknownColumns;
        // Writing the rows again yields only columns that the row type has. Whatever is in `table`
        // but not in this output is unknown to the game, unless it is meant for the server.
        for (auto& row : Json::parse(rows->Write()))
            for (auto& [column, value] : row.items()) knownColumns.insert(column);
        for (auto& row : table)
            for (auto& [column, value] : row.items())
                if (!knownColumns.contains(column) && column != server::EVERY_DAYS && !server::IsServerColumn(column))
                    unknownColumns.insert(column);
        for (auto& column : unknownColumns) errors += fmt::format("\n  {}: unknown column \"{}\"", sheetName, column);
        return json;
    }

    const BuildContext& context_;
    Sheets sheets_;
    std::map<std::string, Json> tables_;
    std::map<std::string, std::set<std::string>> codesBySheet_;  // sheet → codes of its rows
    // Paths such as "sheet/row/column", without the language.
    std::set<std::string> addedTextPaths_;
    // Lets AddServedFile tell a file used twice from two files with the same code.
    std::map<int64_t, std::string> pathsByCode_;
};

}

// Appends to `errors` without clearing it. Callers must check it before they use the result, since
// cells that failed are absent from the tables.
std::map<std::string, std::string> WriteTables(const BuildContext& context, std::string& errors) {
    return CellWriter(context).WriteAllTables(errors);
}

}
