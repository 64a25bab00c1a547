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

constexpr int firstYear = 2026;

// Calendars include the next three years, in case the content isn't rebuilt for a long time.
int LastYear() { return std::max(currentYear, firstYear) + 3; }

// Copies each row to all months that it applies to. `dayColumn` contains the day of the month, or the number of days
// that a reward for consecutive visits requires.
void Fill(Sheet& sheet, const char* yearColumn, const char* dayColumn) {
    const Column year{yearColumn, ""}, month{"months", ""}, dayOfMonth{dayColumn, ""};
    const int lastYear = LastYear();
    const auto numberIn = [](const Row& row, const Column& column) {
        const auto cell = row.cells.find(column);
        return cell == row.cells.end() ? 0 : ParseInteger<int>(cell->second).value_or(0);
    };
    std::map<std::tuple<int, int, int>, Row> filled;
    for (const bool namesMonth : {false, true})  // more specific rows come later and replace the others
        for (const bool namesYear : {false, true})
            for (const Row& row : sheet.rows) {
                const int ownYear = numberIn(row, year), ownMonth = numberIn(row, month),
                          day = numberIn(row, dayOfMonth);
                if (day < 1) throw std::runtime_error(sheet.name + " " + row.code + ": " + dayColumn + " is missing");
                if (namesMonth != (ownMonth > 0) || namesYear != (ownYear > 0)) continue;
                const auto [fromYear, toYear] =
                    namesYear ? std::pair(ownYear, ownYear) : std::pair(firstYear, lastYear);
                const auto [fromMonth, toMonth] = namesMonth ? std::pair(ownMonth, ownMonth) : std::pair(1, 12);
                for (int y = fromYear; y <= toYear; ++y)
                    for (int m = fromMonth; m <= toMonth; ++m) {
                        if (!(std::chrono::year(y) / m / day).ok()) continue;
                        Row& copy = filled[{y, m, day}] = row;
                        copy.cells[year] = std::to_string(y), copy.cells[month] = std::to_string(m);
                    }
            }
    sheet.rows.clear();
    for (auto& [date, row] : filled) row.code = std::to_string(sheet.rows.size()), sheet.rows.push_back(row);
}

// Expands rows for weekdays (1 for Monday) into one row per date.
void FillWeeks(Sheet& sheet, const char* dateColumn) {
    using namespace std::chrono;
    const Column weekday{"weekday", ""};
    const std::vector<Row> week = std::exchange(sheet.rows, {});
    const sys_days end = year(LastYear()) / December / last;
    for (sys_days day = year(firstYear) / January / 1; day <= end; day += days(1))
        for (const Row& row : week) {
            if (row.cells.at(weekday) != std::to_string(std::chrono::weekday(day).iso_encoding())) continue;
            const year_month_day date = day;
            Row& copy = sheet.rows.emplace_back(row);
            copy.code = std::to_string(sheet.rows.size());
            copy.cells.erase(weekday);
            copy.cells[{dateColumn, "date"}] =
                fmt::format("{}-{:02}-{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day()));
        }
}

}

void FillCalendar(Sheets& sheets) {
    for (Sheet& sheet : sheets.all) {
        if (sheet.name == "tapjoyrewarddata") FillWeeks(sheet, "rewardDate");
        if (sheet.name == "attendancedata") Fill(sheet, "years", "days");
        if (sheet.name == "attendanceconsecutivedata") Fill(sheet, "year", "consecutive");
    }
}

}
