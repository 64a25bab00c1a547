/*
 * Handles JSON rows one by one: it removes the interval column and, if the interval is positive,
 * shifts the row's times by one common number of intervals, so the gaps between them stay the
 * same.
 */
#include "recurring_rows.h"

#include "packing.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {

std::string UpdateRecurringRows(const std::string& rows, int64_t now, int64_t& validFrom, int64_t& validUntil) {
    auto table = nlohmann::ordered_json::parse(rows);
    for (auto& row : table) {
        const int64_t interval = row.value(EVERY_DAYS, int64_t{0}) * 24 * 60 * 60 * 1000;
        row.erase(EVERY_DAYS);
        if (interval <= 0) continue;
        const auto isTimeColumn = [](auto& column) {
            return column.key().ends_with("At") && column.value().is_number();
        };
        int64_t lastTime = INT64_MIN;
        for (auto& column : row.items())
            if (isTimeColumn(column)) lastTime = std::max(lastTime, column.value().template get<int64_t>());
        if (lastTime == INT64_MIN) continue;
        const int64_t elapsedTime = now - lastTime;
        const int64_t intervalCount =
            elapsedTime > 0 ? (elapsedTime + interval - 1) / interval : elapsedTime / interval;  // rounded up
        for (auto& column : row.items())
            if (isTimeColumn(column))
                column.value() = column.value().template get<int64_t>() + intervalCount * interval;
        lastTime += intervalCount * interval;
        // The interval count stays the same from just after the previous last time up to this one.
        // With a 1-day interval and a last time of T, that is T - 86,399,999 to T, in
        // milliseconds.
        validFrom = std::max(validFrom, lastTime - interval + 1), validUntil = std::min(validUntil, lastTime);
    }
    return table.dump();
}

}
