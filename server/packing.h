#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The format in which a content server stores the master data: a file for each sheet, a list of these files, and an
// overall version. The server replaces {server} with its own address.
namespace velmorine::server {

constexpr const char* ADDRESS_PLACEHOLDER = "{server}";

// The column that contains the interval of recurring rows, in days. Their times (columns that end in "At") move by
// multiples of the interval, to the current or next occurrence.
constexpr const char* EVERY_DAYS = "everyDays";
constexpr const char* RECURRING_SHEETS_PATH = "live/moving.json";  // lists the sheets with recurring rows

struct PackedSheet {
    std::string sheet;
    int version = 0;  // a hash of the rows
    std::string encryptName;
    static void VisitFields(auto& visit) {
        visit("sheet", &PackedSheet::sheet), visit("version", &PackedSheet::version);
        visit("encryptName", &PackedSheet::encryptName);
    }
};

int VersionOf(std::string_view content);
std::string PackRows(std::string_view encryptionKey, std::string_view rows);  // `rows` is a JSON array
std::optional<std::string> UnpackRows(std::string_view encryptionKey, std::string_view packedRows);
std::string PackList(std::vector<PackedSheet> sheets);
std::vector<PackedSheet> UnpackList(std::string_view packedList);  // empty if `packedList` is damaged

}
