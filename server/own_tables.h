#pragma once
#include <algorithm>
#include <string_view>

// Tables and columns of the master data that only the server and the content builder read, not the game.
namespace velmorine::server {

constexpr std::string_view OWN_SHEETS[] = {"collectboxdata", "gameeventdata", "cardpackdata", "refusedworddata"};
constexpr std::string_view OWN_MEMBERS[] = {"gives", "winners", "title", "openAt", "closeAt"};

inline bool IsOwnSheet(std::string_view name) { return std::ranges::count(OWN_SHEETS, name) > 0; }
inline bool IsOwnMember(std::string_view name) { return std::ranges::count(OWN_MEMBERS, name) > 0; }

}
