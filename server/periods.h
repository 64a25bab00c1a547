#pragma once
#include <cstdint>
#include <string>

namespace velmorine::server {

// The rows of a sheet as they are at a time: those that come again (EVERY_DAYS) have their next times, or those that
// run. They are right from `from` to `until`, which are only narrowed.
std::string MovePeriods(const std::string& rows, int64_t now, int64_t& from, int64_t& until);

}
