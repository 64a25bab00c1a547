#pragma once
#include <chrono>
#include <compare>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace velmorine {

using Ticks = std::chrono::duration<int64_t, std::ratio<1, 10'000'000>>;  // in units of 100 nanoseconds

// A date and time, usually in the time zone UTC+9, whatever the device's time zone is. Creating a date outside the
// years 1 to 9999 throws std::out_of_range.
class DateTime {
public:
    constexpr DateTime() = default;  // 1 January of the year 1, 00:00
    constexpr explicit DateTime(Ticks sinceYearOne) : ticks_(sinceYearOne) {
        if (ticks_ < Ticks(0) || ticks_ > Ticks(maxTicks))
            throw std::out_of_range("the date is outside the years 1 to 9999");
    }
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    constexpr Ticks SinceYearOne() const { return ticks_; }
    std::chrono::year_month_day YearMonthDay() const;
    int Year() const { return int(YearMonthDay().year()); }
    int Month() const { return unsigned(YearMonthDay().month()); }
    int Day() const { return unsigned(YearMonthDay().day()); }
    int Hour() const { return ticks_ / std::chrono::hours(1) % 24; }
    int Minute() const { return ticks_ / std::chrono::minutes(1) % 60; }
    int Second() const { return ticks_ / std::chrono::seconds(1) % 60; }
    int DayOfWeek() const { return (ticks_ / std::chrono::days(1) + 1) % 7; }  // 0 for Sunday, 6 for Saturday
    // Returns midnight at the start of the same day.
    DateTime Date() const { return DateTime(ticks_ - ticks_ % std::chrono::days(1)); }

    // `format` can contain "yyyy", "MM", "dd", "HH", "mm" and "ss". All other characters are copied.
    std::string ToString(std::string_view format = "yyyy-MM-dd HH:mm:ss") const;
    // Returns std::nullopt if `text` doesn't have this format or isn't a valid date.
    static std::optional<DateTime> Parse(std::string_view text, std::string_view format);

    friend constexpr auto operator<=>(DateTime, DateTime) = default;
    friend constexpr Ticks operator-(DateTime a, DateTime b) { return a.ticks_ - b.ticks_; }
    friend DateTime operator+(DateTime date, Ticks span);

    static const DateTime MinValue, MaxValue;

private:
    static constexpr int64_t maxTicks = 3'155'378'975'999'999'999;
    Ticks ticks_{0};
};
inline constexpr DateTime DateTime::MinValue;
inline constexpr DateTime DateTime::MaxValue{Ticks(maxTicks)};

}
