/*
 * Converts dates to Unix time and back by measuring ticks from UnixBaseTime. The templates do the
 * work for seconds, milliseconds and microseconds, and the public functions only choose the unit.
 * Numbers out of range throw an exception, whereas ParseUnixTime() catches it and returns DateNone
 * for text.
 */
#include "foundation/time/time_extension.h"

#include "foundation/text/parse_integer.h"

#include <fmt/format.h>

#include <stdexcept>

namespace velmorine::TimeExtension {

using namespace std::chrono;

// The division rounds towards zero, so half a second before 1970 is 0 in seconds. DateNone gets no
// special treatment and becomes -62135629200 seconds.
template <class Unit> static int64_t ToUnixTime(DateTime date) { return (date - UnixBaseTime) / Unit(1); }

template <class Unit> static DateTime FromUnixTime(int64_t unixTime) {
    int64_t ticks;
    // Catches only products that don't fit into 64 bits. The addition below rejects smaller ones
    // that still lie outside the valid years.
    if (__builtin_mul_overflow(unixTime, Ticks(Unit(1)).count(), &ticks))
        throw std::out_of_range(fmt::format("the time {} is outside the years 1 to 9999", unixTime));
    return UnixBaseTime + Ticks(ticks);
}

// Returns DateNone if the text isn't a valid time.
template <class Unit> static DateTime ParseUnixTime(std::string_view text) try {
    // The text "0" is a valid time, 09:00 on 1 January 1970 in UTC+9, and not DateNone.
    auto unixTime = ParseInteger<int64_t>(text);
    return unixTime ? FromUnixTime<Unit>(*unixTime) : DateNone;
} catch (const std::out_of_range&) { return DateNone; }

int64_t DateTimeToUnixTimeSec(DateTime date) { return ToUnixTime<seconds>(date); }
int64_t DateTimeToUnixTimeMs(DateTime date) { return ToUnixTime<milliseconds>(date); }
int64_t DateTimeToUnixTimeUs(DateTime date) { return ToUnixTime<microseconds>(date); }
std::string DateTimeToUnixTimeSecString(DateTime date) { return std::to_string(DateTimeToUnixTimeSec(date)); }
std::string DateTimeToUnixTimeMsString(DateTime date) { return std::to_string(DateTimeToUnixTimeMs(date)); }
std::string DateTimeToUnixTimeUsString(DateTime date) { return std::to_string(DateTimeToUnixTimeUs(date)); }

DateTime SecToDateTime(int64_t sec) { return FromUnixTime<seconds>(sec); }
DateTime MsToDateTime(int64_t ms) { return FromUnixTime<milliseconds>(ms); }
DateTime UsToDateTime(int64_t us) { return FromUnixTime<microseconds>(us); }
DateTime SecStringToDateTime(std::string_view text) { return ParseUnixTime<seconds>(text); }
DateTime MsStringToDateTime(std::string_view text) { return ParseUnixTime<milliseconds>(text); }
DateTime UsStringToDateTime(std::string_view text) { return ParseUnixTime<microseconds>(text); }

std::string ToDateString(int dateNum) {
    // Each division drops the digits to the right and "% 100" those to the left: 20190315 / 100 is
    // 201903, which leaves 3 for the month.
    return fmt::format("{:02}. {:02}. {:02}", dateNum / 10000 % 100, dateNum / 100 % 100, dateNum % 100);
}

DateTime ToDate(std::string_view text, std::string_view format) {
    return DateTime::Parse(text, format).value_or(DateNone);
}
DateTime ToDateFromDashStyle120(std::string_view text) { return ToDate(text, "yyyy-MM-dd HH:mm:ss"); }

}
