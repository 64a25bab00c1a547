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

// Includes the next three years, in case the content isn't built again for a long time.
int LastYear() { return std::max(thisYear, firstYear) + 3; }

// Turns each row into rows for all its dates. `day` is the column that distinguishes the rows of a month.
void Fill(Sheet& sheet, const char* yearName, const char* day) {
    const Column year{yearName, ""}, month{"months", ""}, ofMonth{day, ""};
    const int lastYear = LastYear();
    const auto number = [](const Row& row, const Column& column) {
        const auto cell = row.cells.find(column);
        return cell == row.cells.end() ? 0 : ParseInteger<int>(cell->second).value_or(0);
    };
    std::map<std::tuple<int, int, int>, Row> filled;
    for (const bool namesMonth : {false, true})
        for (const bool namesYear : {false, true})
            for (const Row& row : sheet.rows) {
                const int onlyYear = number(row, year), onlyMonth = number(row, month), on = number(row, ofMonth);
                if (on < 1) throw std::runtime_error(sheet.name + " " + row.code + ": " + day + " is missing");
                if (namesMonth != (onlyMonth > 0) || namesYear != (onlyYear > 0)) continue;
                for (int y = namesYear ? onlyYear : firstYear; y <= (namesYear ? onlyYear : lastYear); ++y)
                    for (int m = namesMonth ? onlyMonth : 1; m <= (namesMonth ? onlyMonth : 12); ++m) {
                        if (!(std::chrono::year(y) / m / on).ok()) continue;
                        Row& copy = filled[{y, m, on}] = row;
                        copy.cells[year] = std::to_string(y), copy.cells[month] = std::to_string(m);
                    }
            }
    sheet.rows.clear();
    for (auto& [date, row] : filled) row.code = std::to_string(sheet.rows.size()), sheet.rows.push_back(row);
}

// Turns rows for days of the week, from 1 for Monday, into rows for all dates.
void FillWeeks(Sheet& sheet, const char* date) {
    using namespace std::chrono;
    const Column weekday{"weekday", ""};
    const std::vector<Row> week = std::exchange(sheet.rows, {});
    const sys_days end = year(LastYear()) / December / last;
    for (sys_days day = year(firstYear) / January / 1; day <= end; day += days(1))
        for (const Row& row : week) {
            if (row.cells.at(weekday) != std::to_string(std::chrono::weekday(day).iso_encoding())) continue;
            const year_month_day at = day;
            Row& copy = sheet.rows.emplace_back(row);
            copy.code = std::to_string(sheet.rows.size());
            copy.cells.erase(weekday);
            copy.cells[{date, "date"}] =
                fmt::format("{}-{:02}-{:02}", int(at.year()), unsigned(at.month()), unsigned(at.day()));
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
