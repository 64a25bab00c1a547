/*
 * Shifts the times of repeating rows by whole intervals, so that a row's latest time is at or less
 * than one interval after `now`.
 */
#include "periods.h"

#include "packing.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {

std::string MovePeriods(const std::string& rows, int64_t now, int64_t& from, int64_t& until) {
    auto table = nlohmann::ordered_json::parse(rows);
    for (auto& row : table) {
        const int64_t step = row.value(EVERY_DAYS, int64_t{0}) * 24 * 60 * 60 * 1000;
        row.erase(EVERY_DAYS);
        if (step <= 0) continue;
        const auto isTime = [](auto& member) { return member.key().ends_with("At") && member.value().is_number(); };
        int64_t end = INT64_MIN;
        for (auto& member : row.items())
            if (isTime(member)) end = std::max(end, member.value().template get<int64_t>());
        if (end == INT64_MIN) continue;
        // Both branches round up. With a 7-day step, an end 10 days ago moves 2 steps, to 4 days
        // ahead; an end 10 days ahead moves back 1 step, to 3 days ahead.
        const int64_t ago = now - end, steps = ago > 0 ? (ago + step - 1) / step : ago / step;
        for (auto& member : row.items())
            if (isTime(member)) member.value() = member.value().template get<int64_t>() + steps * step;
        end += steps * step;
        from = std::max(from, end - step + 1), until = std::min(until, end);
    }
    return table.dump();
}

}
