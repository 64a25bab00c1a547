#pragma once
#include <cstdint>
#include <string>

namespace velmorine::server {

// Moves recurring rows (see EVERY_DAYS) to their current or next occurrence and returns all rows. Narrows `validFrom`
// and `validUntil` to the period in which the result is valid.
std::string UpdateRecurringRows(const std::string& rows, int64_t now, int64_t& validFrom, int64_t& validUntil);

}
