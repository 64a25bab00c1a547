/*
 * Merges the CSV tables, group.json and the help pages into sheets in memory, where a cell is
 * identified by the name and type of its column. Rows and sheets are created on first use, so
 * sources can add to each other's rows. ReadSheets() sets the order: the tables and the group come
 * first, then calendars are expanded, and finally help pages and statistics headings replace cells
 * that are already there. The functions at the end turn cells into file names and paths.
 */
#include "rows.h"

#include "../csv.h"
#include "../help/pages.h"
#include "../words.h"
#include "calendar.h"

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace velmorine::content {
namespace {

// Only the first space separates name and type, so "albumCode >albumdata" becomes "albumCode" and
// ">albumdata", and a type may contain spaces itself. Without a space, the type is empty.
Column ParseColumnHeader(const std::string& header) {
    const size_t space = header.find(' ');
    return {header.substr(0, space), space == header.npos ? "" : header.substr(space + 1)};
}

// The file name without its folder and extension is the name of the sheet, so files in different
// folders can fill the same one.
void ReadTable(Sheets& sheets, const BuildContext& context, const std::string& path) {
    Sheet& sheet = sheets.FindOrAdd(std::filesystem::path(path).stem());
    std::set<std::string> codes;  // codes in this file; other files may add to the same rows
    ReadCsv(context, path, [&](const CsvRow& columnNames, const CsvRow& cells) {
        if (!codes.insert(cells[0]).second) throw std::runtime_error("the code " + cells[0] + " is used twice");
        Row& row = sheet.FindOrAdd(cells[0]);
        // Cell 0 is the code. emplace() refuses to overwrite, so two files can extend a row but
        // can't both set the same column. Columns that differ only in type, such as one for each
        // language, count as different.
        for (size_t i = 1; i < cells.size(); ++i)
            if (const Column column = ParseColumnHeader(columnNames[i]); !cells[i].empty() && column.type != "note")
                if (!row.cells.emplace(column, cells[i]).second)
                    throw std::runtime_error(column.name + " is set twice for this code");
    });
}

// Reads the members, albums and songs from content/songs/group.json.
void ReadGroup(Sheets& sheets, const nlohmann::json& group) {
    // Assigning replaces an existing cell. The tables are read earlier, so for the same column the
    // text from group.json wins.
    const auto addTexts = [](Row& row, const char* member, const nlohmann::json& texts) {
        for (auto& [language, text] : texts.items()) row.cells[{member, language}] = text;
    };
    // Needed because a row may already exist from a CSV file, so finding it in the sheet doesn't
    // prove that group.json lists it twice.
    std::set<std::pair<std::string, std::string>> seenCodes;
    const auto addRow = [&](const char* sheet, const nlohmann::json& entry) -> Row& {
        // dump() writes a number as plain digits, like the codes in CSV files. A string would keep
        // its quotation marks and become a different code.
        const std::string code = entry.at("code").dump();
        if (!seenCodes.emplace(sheet, code).second)
            throw std::runtime_error(fmt::format("content/songs/group.json: {} {} is listed twice", sheet, code));
        return sheets.FindOrAdd(sheet).FindOrAdd(code);
    };
    for (auto& member : group.at("members")) {
        Row& row = addRow("artistdata", member);
        addTexts(row, "localeName", member.at("name")), addTexts(row, "realName", member.at("realName"));
        addTexts(row, "hobby", member.at("hobby")), addTexts(row, "talent", member.at("talent"));
        for (const char* language : {"ko", "ja", "en"}) row.cells[{"bloodType", language}] = member.at("blood");
        row.cells[{"birthday", "date"}] = member.at("birthday");
        row.cells[{"height", ""}] = member.at("height").dump();
        row.cells[{"colorCode", ""}] = member.at("color");
    }
    for (auto& album : group.at("albums")) {
        Row& row = addRow("albumdata", album);
        addTexts(row, "localeName", album.at("name"));
        // Albums list songs by file name, so the code comes from the song. This uses FindOrAdd()
        // because addRow() would mark the song as seen, and the loop over the songs would then
        // report it as a duplicate. If two albums contain a song, the later one wins.
        for (auto& song : group.at("songs"))
            if (std::ranges::count(album.at("songs"), song.at("file")))
                sheets.FindOrAdd("musicdata").FindOrAdd(song.at("code").dump()).cells[{"albumCode", ">albumdata"}] =
                    row.code;
    }
    for (auto& song : group.at("songs")) {
        Row& row = addRow("musicdata", song);
        const std::string file = "songs/" + song.at("file").get<std::string>();
        addTexts(row, "localeName", song.at("title"));
        row.cells[{"highQuality", ""}] = song.value("highQuality", false) ? "true" : "false";
        row.cells[{"sound", "file"}] = file + ".a.bytes";
        row.cells[{"previewSound", "file"}] = file + "_preview.a.bytes";
        row.cells[{"seqEasy", "file"}] = file + "_4.seq";
        row.cells[{"seqNormal", "file"}] = file + "_7.seq";
        row.cells[{"seqHard", "file"}] = file + "_13.seq";
        row.cells[{"easyPatternCount", "notes"}] = file + "_4.seq";
        row.cells[{"normalPatternCount", "notes"}] = file + "_7.seq";
        row.cells[{"hardPatternCount", "notes"}] = file + "_13.seq";
    }
}

// Adds the help pages to localedata, where the game looks them up. A full-screen page is stored as a reference to its
// image, and any other page as its caption.
void AddHelpPages(Sheets& sheets, const BuildContext& context) {
    // The order must match `helpLanguages` and the captions of a page, because one index is used
    // for all three.
    constexpr const char* columnNames[] = {"koKR", "jaJP", "enUS"};
    for (auto& page : ReadHelpPages(context)) {
        Row& row = sheets.FindOrAdd("localedata").FindOrAdd(std::to_string(page.code));
        for (size_t i = 0; i < helpLanguages.size(); ++i)
            if (page.showsWholeScreen) row.cells[{columnNames[i], "file"}] = HelpImageName(page.code, helpLanguages[i]);
            else row.cells[{columnNames[i], ""}] = page.caption[i];
    }
    // Replaces the single list of pages with one column for each language. The language moves into
    // the type, where ServedFileNames() finds it.
    for (auto& row : sheets.FindOrAdd("helpdata").rows)
        if (auto pages = row.cells.extract({"contents", "pages"}))
            for (auto& [columnName, language] :
                 {std::pair("contentsKR", "ko"), {"contentsJP", "ja"}, {"contentsUS", "en"}})
                row.cells[{columnName, std::string("pages ") + language}] = pages.mapped();
}

// The headings of statistics are images that contain the title, one for each language. Adds references to these images
// to localedata.
void AddStatisticsHeadings(Sheets& sheets) {
    constexpr int64_t firstHeadingCode = 30600100;
    // Adds both sheets first: adding one later would invalidate references to the others.
    sheets.FindOrAdd("statisticsdata"), sheets.FindOrAdd("localedata");
    for (auto& row : sheets.FindOrAdd("statisticsdata").rows) {
        // Removes the cell from the row, so a title can be taken only once. In the end, the row
        // keeps a single title without a type: the code of its text in localedata.
        const auto takeTitle = [&row](const char* type) {
            auto cell = row.cells.extract({"title", type});
            if (!cell) throw std::runtime_error(fmt::format("statisticsdata {}: title {} is missing", row.code, type));
            return cell.mapped();
        };
        // A row with code 5 gets the text code 30600105. std::stoi() throws if the code doesn't
        // start with a number.
        const std::string code = std::to_string(firstHeadingCode + std::stoi(row.code)), heading = takeTitle("heading");
        Row& textRow = sheets.FindOrAdd("localedata").FindOrAdd(code);
        for (auto& [columnName, language] : {std::pair("koKR", "ko"), {"jaJP", "ja"}, {"enUS", "en"}}) {
            textRow.cells[{columnName, "file"}] = "heading " + heading + " " + language;
            textRow.cells[{DRAWN_TITLE, language}] = takeTitle(language);
        }
        row.cells[{"title", ""}] = code;
    }
}

}

// Adding a row can move the others, so a reference returned earlier must not be used after a new
// row was added to the same sheet.
Row& Sheet::FindOrAdd(const std::string& code) {
    const auto found = std::ranges::find(rows, code, &Row::code);
    return found == rows.end() ? rows.emplace_back(code) : *found;
}

Sheet& Sheets::FindOrAdd(const std::string& name) {
    const auto found = std::ranges::find(all, name, &Sheet::name);
    return found == all.end() ? all.emplace_back(name) : *found;
}

Sheets ReadSheets(const BuildContext& context) {
    Sheets sheets;
    // The tables are read before other paths are appended, because the loop goes over this same
    // vector and only CSV tables may reach ReadTable().
    sheets.sourcePaths = context.FindFiles("content/tables", ".csv");
    for (auto& path : sheets.sourcePaths) ReadTable(sheets, context, path);
    sheets.sourcePaths.push_back("content/songs/group.json");
    context.ReadJson(sheets.sourcePaths.back(), [&](const nlohmann::json& group) { ReadGroup(sheets, group); });
    ExpandCalendars(sheets);
    std::ranges::copy(context.FindFiles("content/help", ".csv"), std::back_inserter(sheets.sourcePaths));
    AddHelpPages(sheets, context);
    AddStatisticsHeadings(sheets);
    return sheets;
}

// The page 12 in a column of type "pages ko" gives "help/12_ko"; 6 is the length of "pages ".
// Other types give no names.
std::vector<std::string> ServedFileNames(const Column& column, const std::string& cell) {
    if (column.type == "file") return {cell};
    std::vector<std::string> names;
    if (column.type.starts_with("pages "))
        for (auto& page : SplitWords(cell)) names.push_back("help/" + page + "_" + column.type.substr(6));
    return names;
}

// Whatever is outside these four folders counts as a drawing, so a new folder for other files must
// be added here and in ServedFilePath().
bool IsDrawing(const std::string& name) {
    const auto isInFolder = [&](const char* folder) { return name.starts_with(folder); };
    return !isInFolder("songs/") && !isInFolder("new_bgm/") && !isInFolder("help/") && !isInFolder("voices/");
}

std::string ServedFilePath(const std::string& name) {
    if (name.starts_with("songs/") || name.starts_with("new_bgm/")) return name;
    if (name.starts_with("voices/")) return "server/" + name + ".a.bytes";
    // Names of drawings can contain spaces, but their files can't: "heading abc ko" becomes
    // "server/pictures/heading_abc_ko.png".
    std::string path = "server/pictures/" + name + (name.starts_with("help/") ? ".jpg" : ".png");
    std::ranges::replace(path, ' ', '_');
    return path;
}

}
