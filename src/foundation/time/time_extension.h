#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"

namespace velmorine {

inline constexpr DateTime DateNone;  // represents a missing date

// Converts server times (Unix seconds, milliseconds or microseconds) to dates and back. Fractions of a unit are
// truncated.
namespace TimeExtension {

inline constexpr DateTime UnixBaseTime(Ticks(621'356'292'000'000'000));  // the Unix epoch, 1970-01-01, in UTC+9
inline constexpr int64_t MinMs = 0, MaxMs = 253'402'268'399'999;         // MaxMs is the end of the year 9999

int64_t DateTimeToUnixTimeSec(DateTime date);
int64_t DateTimeToUnixTimeMs(DateTime date);
int64_t DateTimeToUnixTimeUs(DateTime date);
std::string DateTimeToUnixTimeSecString(DateTime date);
std::string DateTimeToUnixTimeMsString(DateTime date);
std::string DateTimeToUnixTimeUsString(DateTime date);

// These functions throw std::out_of_range outside the years 1 to 9999.
DateTime SecToDateTime(int64_t sec);
DateTime MsToDateTime(int64_t ms);
DateTime UsToDateTime(int64_t us);
// These functions return DateNone if the text isn't a valid time.
DateTime SecStringToDateTime(std::string_view text);
DateTime MsStringToDateTime(std::string_view text);
DateTime UsStringToDateTime(std::string_view text);

std::string ToDateString(int dateNum);                            // converts 20190315 to "19. 03. 15"
DateTime ToDate(std::string_view text, std::string_view format);  // DateNone if invalid; see DateTime::Parse
DateTime ToDateFromDashStyle120(std::string_view text);           // "2019-03-15 21:05:00"

// Returns the period given by a row's optional fields `timeStartAt` and `timeEndAt` (Unix milliseconds).
Term ToTerm(const auto& timing, int clientStartOffsetSeconds, int clientEndOffsetSeconds) {
    return {timing.timeStartAt, timing.timeEndAt, clientStartOffsetSeconds, clientEndOffsetSeconds};
}

}
}
