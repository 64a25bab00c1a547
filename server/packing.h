#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// How a content server keeps the master data: a file for each sheet, a list of them, and a version of it all. Where an
// address of the server itself stands in them, they say {server}: who serves them puts it in.
namespace velmorine::server {

constexpr const char* OWN_ADDRESS = "{server}";

// A row that comes again: when all of its times (members that end in "At") are over, they move on by so many days.
constexpr const char* EVERY_DAYS = "everyDays";
constexpr const char* MOVING_SHEETS = "live/moving.json";  // the names of the sheets that have such rows

struct PackedSheet {
    std::string sheet;
    int version = 0;  // another one for other rows
    std::string encryptName;
    static void Fields(auto& f) {
        f("sheet", &PackedSheet::sheet), f("version", &PackedSheet::version);
        f("encryptName", &PackedSheet::encryptName);
    }
};

int VersionOf(std::string_view text);
std::string PackRows(std::string_view key, std::string_view rows);  // the rows are a JSON array
std::optional<std::string> UnpackRows(std::string_view key, std::string_view file);
std::string PackList(std::vector<PackedSheet> sheets);
std::vector<PackedSheet> UnpackList(std::string_view file);  // none if it is damaged

}
