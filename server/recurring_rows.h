#pragma once
#include <cstdint>
#include <string>

namespace velmorine::server {

// Returns the rows with recurring ones (EVERY_DAYS) moved to their current or next occurrence. Narrows `validFrom` and
// `validUntil` to the period in which the result is valid.
std::string UpdateRecurringRows(const std::string& rows, int64_t now, int64_t& validFrom, int64_t& validUntil);

}
