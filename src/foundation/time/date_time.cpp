/*
 * Converts between calendar fields, formatted text and the tick count that a date stores.
 * ToString() and Parse() both walk through the format with ConsumeFormatPart(), whose index
 * selects a field, so their arrays must keep the order of `formatParts`. Parse() leaves the range
 * checks to the constructor and turns its exception into std::nullopt.
 */
#include "foundation/time/date_time.h"

#include <fmt/format.h>

namespace velmorine {

using namespace std::chrono;
static constexpr sys_days yearOne = year(1) / 1 / 1;

DateTime operator+(DateTime date, Ticks span) {
    int64_t ticks;
    // On overflow, -1 makes the constructor throw an exception.
    if (__builtin_add_overflow(date.ticks_.count(), span.count(), &ticks)) ticks = -1;
    return DateTime(Ticks(ticks));
}

DateTime::DateTime(int yearNumber, int month, int day, int hour, int minute, int second) {
    const year_month_day date{year(yearNumber), std::chrono::month(month), std::chrono::day(day)};
    if (yearNumber < 1 || yearNumber > 9999 || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 ||
        second < 0 || second > 59)
        throw std::out_of_range(
            fmt::format("invalid date: {}-{}-{} {}:{}:{}", yearNumber, month, day, hour, minute, second));
    // The difference of the two days counts from 1 January of the year 1, so 2 January of that
    // year at 01:00 is 25 hours, or 900'000'000'000 ticks.
    ticks_ = sys_days(date) - yearOne + hours(hour) + minutes(minute) + seconds(second);
}

year_month_day DateTime::YearMonthDay() const { return yearOne + floor<days>(ticks_); }

static constexpr std::string_view formatParts[] = {"yyyy", "MM", "dd", "HH", "mm", "ss"};

// Removes the first part of a date format, such as "yyyy". Returns its index in `formatParts`, or -1 for any other
// character.
static int ConsumeFormatPart(std::string_view& format) {
    // The comparison is case-sensitive, which keeps "MM" for months apart from "mm" for minutes. A
    // single "M" is an ordinary character.
    for (auto& part : formatParts)
        if (format.starts_with(part)) return format.remove_prefix(part.size()), &part - formatParts;
    return format.remove_prefix(1), -1;
}

std::string DateTime::ToString(std::string_view format) const {
    const int partValues[] = {Year(), Month(), Day(), Hour(), Minute(), Second()};
    std::string text;
    while (!format.empty()) {
        // Must be read first, because ConsumeFormatPart() shortens the format.
        const char formatCharacter = format[0];
        const int partIndex = ConsumeFormatPart(format);
        if (partIndex < 0) text += formatCharacter;
        else text += fmt::format("{:0{}}", partValues[partIndex], formatParts[partIndex].size());
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view format) {
    // Fields that the format lacks keep these values, so "21:05" with "HH:mm" is a time on 1
    // January of the year 1.
    int partValues[] = {1, 1, 1, 0, 0, 0};
    while (!format.empty()) {
        const char formatCharacter = format[0];
        const int partIndex = ConsumeFormatPart(format);
        const size_t length = partIndex < 0 ? 1 : formatParts[partIndex].size();
        if (text.size() < length || (partIndex < 0 && text[0] != formatCharacter)) return {};
        // Each part needs exactly as many digits as its pattern, so "yyyyMMdd" works without
        // separators, while "3" fails for "MM".
        for (size_t i = 0, number = 0; partIndex >= 0 && i < length; ++i) {
            if (text[i] < '0' || text[i] > '9') return {};
            partValues[partIndex] = number = number * 10 + text[i] - '0';
        }
        text.remove_prefix(length);
    }
    if (!text.empty()) return {};
    try {
        return DateTime(partValues[0], partValues[1], partValues[2], partValues[3], partValues[4], partValues[5]);
        // The text has the right format, but a number is out of range, as in 30 February.
    } catch (const std::out_of_range&) { return {}; }
}

}
