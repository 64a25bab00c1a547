#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"

namespace velmorine {

inline constexpr DateTime DateNone;  // stands for a missing date

// Converts dates to and from Unix time, which the server uses.
namespace TimeExtension {

inline constexpr DateTime UnixBaseTime(Ticks(621'356'292'000'000'000));  // 1 January 1970, 00:00 UTC, in UTC+9
// The start of 1970 in UTC, and the end of the year 9999 in UTC+9, as Unix times in milliseconds.
inline constexpr int64_t MinMs = 0, MaxMs = 253'402'268'399'999;

int64_t DateTimeToUnixTimeSec(DateTime date);
int64_t DateTimeToUnixTimeMs(DateTime date);
int64_t DateTimeToUnixTimeUs(DateTime date);
std::string DateTimeToUnixTimeSecString(DateTime date);
std::string DateTimeToUnixTimeMsString(DateTime date);
std::string DateTimeToUnixTimeUsString(DateTime date);

// These functions throw std::out_of_range if the year isn't between 1 and 9999.
DateTime SecToDateTime(int64_t sec);
DateTime MsToDateTime(int64_t ms);
DateTime UsToDateTime(int64_t us);
// These functions return DateNone if the text isn't a valid time.
DateTime SecStringToDateTime(std::string_view text);
DateTime MsStringToDateTime(std::string_view text);
DateTime UsStringToDateTime(std::string_view text);

std::string ToDateString(int dateNum);  // converts 20190315 to "19. 03. 15"
// Returns DateNone if `text` doesn't have this format or isn't a valid date.
DateTime ToDate(std::string_view text, std::string_view format);
DateTime ToDateFromDashStyle120(std::string_view text);  // converts text such as "2019-03-15 21:05:00"

// Returns the period from `timing.timeStartAt` to `timing.timeEndAt`, either of which may be missing.
Term ToTerm(const auto& timing, int clientStartOffsetSeconds, int clientEndOffsetSeconds) {
    return {timing.timeStartAt, timing.timeEndAt, clientStartOffsetSeconds, clientEndOffsetSeconds};
}

}
}
