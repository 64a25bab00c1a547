#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// Rows from the files in content/tables and content/help, and from content/songs/group.json. Several files can
// contribute to the same row.

struct Column {
    std::string name, type;  // "albumCode", ">albumdata"; content/tables/README.md explains most types
    auto operator<=>(const Column&) const = default;
};

struct Row {
    std::string code;
    std::map<Column, std::string> cells;  // empty cells are left out
    std::string originalCode = code;      // the code in the file, shared by all dates of a calendar row
};

struct Sheet {
    std::string name;
    std::vector<Row> rows;

    Row& FindOrAdd(const std::string& code);  // adds the row if it is missing
};

struct Sheets {
    std::vector<Sheet> all;
    std::vector<std::string> sourcePaths;

    Sheet& FindOrAdd(const std::string& name);  // adds the sheet if it is missing
};

// The column in localedata for titles that are drawn into images. The game doesn't read it.
inline constexpr const char* DRAWN_TITLE = "title";

Sheets ReadSheets(const BuildContext& context);

// Returns the names of the files that the game downloads for a cell, except for videos.
std::vector<std::string> ServedFileNames(const Column& column, const std::string& cell);

// Returns the path in build/assets for a name in a cell, such as a song, a voice or a drawing.
std::string ServedFilePath(const std::string& name);
bool IsDrawing(const std::string& name);

}
