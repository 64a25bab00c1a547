#pragma once
#include "../builder.h"

#include <map>

namespace velmorine::content {

// The tables as people write them: files of content/tables, and the group from content/songs/group.json. What stands in
// several of these for one code is one row.

struct Column {
    std::string member, kind;  // "albumCode" and ">albumdata"; content/tables/README.md tells the kinds
    auto operator<=>(const Column&) const = default;
};

struct Row {
    std::string code;
    std::map<Column, std::string> cells;  // without the empty ones
    std::string written = code;           // the code in its file: a calendar has a row for each of its dates
};

struct Sheet {
    std::string name;
    std::vector<Row> rows;

    Row& Find(const std::string& code);  // makes it if there is none
};

struct Sheets {
    std::vector<Sheet> all;
    std::vector<std::string> files;  // that they are read from

    Sheet& Find(const std::string& name);  // makes it if there is none
};

// What the pictures of a text show in writing. The game does not read it.
inline constexpr const char* DRAWN_TITLE = "title";

Sheets ReadSheets(const Plan& plan);

// What a cell names of that which the game downloads.
std::vector<std::string> FilesOf(const Column& column, const std::string& cell);

// What such a name means, and where it lies under build/assets: one of the songs, a voice, or else a drawing.
std::string ServedFile(const std::string& name);
bool IsDrawing(const std::string& name);

}
