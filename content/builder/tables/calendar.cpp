/*
 * Replaces the general rules in calendar sheets with concrete rows, in place. ExpandCalendars
 * chooses the kind of expansion and the column names by sheet name. Monthly rules pass through a
 * map keyed by year, month and day, where a later rule overwrites an earlier one; weekday rules
 * are compared with each day of the period, and several can apply to the same date. The new rows
 * get new codes, so nothing may rely on the codes of the rules.
 */
#include "calendar.h"

#include "foundation/text/parse_integer.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <tuple>
#include <utility>

namespace velmorine::content {
namespace {

// Also a lower bound for LastYear: calendars end in 2029 if `currentYear` is 2025, and in 2030 if
// it is 2027.
constexpr int firstYear = 2026;

// Calendars include the next three years, in case the content isn't rebuilt for a long time.
int LastYear() { return std::max(currentYear, firstYear) + 3; }

// Copies each row to all months that it applies to. `dayColumn` contains the day of the month, or the number of days
// that a reward for consecutive visits requires.
void ExpandMonths(Sheet& sheet, const char* yearColumn, const char* dayColumn) {
    const Column year{yearColumn, ""}, month{"months", ""}, dayOfMonth{dayColumn, ""};
    const int lastYear = LastYear();
    // A missing or unreadable number counts as 0. For years and months this means that the row
    // applies to all of them; for days it is an error.
    const auto numberIn = [](const Row& row, const Column& column) {
        const auto cell = row.cells.find(column);
        return cell == row.cells.end() ? 0 : ParseInteger<int>(cell->second).value_or(0);
    };
    std::map<std::tuple<int, int, int>, Row> rowsByDate;
    // The passes take rows with neither, with only a year, with only a month, and with both. For 5
    // March 2027, a row for every March therefore beats one for all of 2027.
    for (const bool hasMonth : {false, true})  // more specific rows come later and replace the others
        for (const bool hasYear : {false, true})
            for (const Row& row : sheet.rows) {
                const int rowYear = numberIn(row, year), rowMonth = numberIn(row, month),
                          day = numberIn(row, dayOfMonth);
                if (day < 1) throw std::runtime_error(sheet.name + " " + row.code + ": " + dayColumn + " is missing");
                if (hasMonth != (rowMonth > 0) || hasYear != (rowYear > 0)) continue;
                const auto [fromYear, toYear] = hasYear ? std::pair(rowYear, rowYear) : std::pair(firstYear, lastYear);
                const auto [fromMonth, toMonth] = hasMonth ? std::pair(rowMonth, rowMonth) : std::pair(1, 12);
                for (int calendarYear = fromYear; calendarYear <= toYear; ++calendarYear)
                    for (int calendarMonth = fromMonth; calendarMonth <= toMonth; ++calendarMonth) {
                        // Skips days that the month doesn't have: a row for day 31 gives nothing
                        // in April, and day 29 appears in February only in leap years such as
                        // 2028.
                        if (!(std::chrono::year(calendarYear) / calendarMonth / day).ok()) continue;
                        Row& copy = rowsByDate[{calendarYear, calendarMonth, day}] = row;
                        copy.cells[year] = std::to_string(calendarYear),
                        copy.cells[month] = std::to_string(calendarMonth);
                    }
            }
    // The rules can be removed only now, since every pass above reads them.
    sheet.rows.clear();
    for (auto& [date, row] : rowsByDate) row.code = std::to_string(sheet.rows.size()), sheet.rows.push_back(row);
}

// Expands rows for weekdays (1 for Monday) into one row per date.
void ExpandWeekdays(Sheet& sheet, const char* dateColumn) {
    using namespace std::chrono;
    const Column weekdayColumn{"weekday", ""};
    // Takes the rules out first, so that the loop can append to the sheet without reading its own
    // results.
    const std::vector<Row> weekdayRows = std::exchange(sheet.rows, {});
    const sys_days end = year(LastYear()) / December / last;
    for (sys_days day = year(firstYear) / January / 1; day <= end; day += days(1))
        for (const Row& row : weekdayRows) {
            // Compares text, so Sunday must be written as "7". A row without this column makes
            // `at` throw.
            if (row.cells.at(weekdayColumn) != std::to_string(std::chrono::weekday(day).iso_encoding())) continue;
            const year_month_day date = day;
            Row& copy = sheet.rows.emplace_back(row);
            // The row is already in the list here, so codes start at 1, whereas ExpandMonths
            // starts at 0.
            copy.code = std::to_string(sheet.rows.size());
            copy.cells.erase(weekdayColumn);
            copy.cells[{dateColumn, "date"}] =
                fmt::format("{}-{:02}-{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day()));
        }
}

}

void ExpandCalendars(Sheets& sheets) {
    for (Sheet& sheet : sheets.all) {
        if (sheet.name == "tapjoyrewarddata") ExpandWeekdays(sheet, "rewardDate");
        if (sheet.name == "attendancedata") ExpandMonths(sheet, "years", "days");
        if (sheet.name == "attendanceconsecutivedata") ExpandMonths(sheet, "year", "consecutive");
    }
}

}
