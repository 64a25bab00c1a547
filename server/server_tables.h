#pragma once
#include <algorithm>
#include <string_view>

// Master data for the server and the content builder: tables and columns that the game itself doesn't need, at least
// for some tables.
namespace velmorine::server {

constexpr std::string_view SERVER_SHEETS[] = {"collectboxdata", "gameeventdata", "cardpackdata", "refusedworddata"};
constexpr std::string_view SERVER_COLUMNS[] = {"gives", "winners", "title", "openAt", "closeAt"};

inline bool IsServerSheet(std::string_view name) { return std::ranges::count(SERVER_SHEETS, name) > 0; }
inline bool IsServerColumn(std::string_view name) { return std::ranges::count(SERVER_COLUMNS, name) > 0; }

}
