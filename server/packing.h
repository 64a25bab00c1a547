#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The format of the master data on the server: a file for each sheet, a list of these files, and an overall version.
// {server} stands for the server's own address.
namespace velmorine::server {

constexpr const char* ADDRESS_PLACEHOLDER = "{server}";

// This column contains the interval of recurring rows, in days. The server moves their times (the columns that end in
// "At") by multiples of the interval, to the current or next occurrence.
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
std::string PackRows(std::string_view encryptionKey, std::string_view rows);  // `rows`: a JSON array
std::optional<std::string> UnpackRows(std::string_view encryptionKey, std::string_view packedRows);
std::string PackSheetList(std::vector<PackedSheet> sheets);
std::vector<PackedSheet> UnpackSheetList(std::string_view packedList);  // empty if `packedList` is corrupt

}
