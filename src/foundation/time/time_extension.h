#pragma once
#include "foundation/time/date_time.h"
#include "foundation/time/term.h"

namespace velmorine {

inline constexpr DateTime DateNone;  // no date

// The one place where times of the server (Unix seconds, milliseconds or microseconds) become dates, and back. A date
// that lies between two units is cut towards the base.
namespace TimeExtension {

inline constexpr DateTime UnixBaseTime(Ticks(621'356'292'000'000'000));  // 1970-01-01 09:00:00: all reads as UTC+9
inline constexpr int64_t MinMs = 0, MaxMs = 253'402'268'399'999;         // the last one that is a date

int64_t DateTimeToUnixTimeSec(DateTime date);
int64_t DateTimeToUnixTimeMs(DateTime date);
int64_t DateTimeToUnixTimeUs(DateTime date);
std::string DateTimeToUnixTimeSecString(DateTime date);
std::string DateTimeToUnixTimeMsString(DateTime date);
std::string DateTimeToUnixTimeUsString(DateTime date);

DateTime SecToDateTime(int64_t sec);  // these throw std::out_of_range outside the years 1 to 9999
DateTime MsToDateTime(int64_t ms);
DateTime UsToDateTime(int64_t us);
DateTime SecStringToDateTime(std::string_view text);  // these give DateNone for a text that is no such number
DateTime MsStringToDateTime(std::string_view text);
DateTime UsStringToDateTime(std::string_view text);

std::string ToDateString(int dateNum);                            // 20190315 as "19. 03. 15"
DateTime ToDate(std::string_view text, std::string_view format);  // as DateTime::ToString; DateNone if it does not fit
DateTime ToDateFromDashStyle120(std::string_view text);           // "2019-03-15 21:05:00"

// The period of a row with a `timeStartAt` and a `timeEndAt`, optional Unix milliseconds.
Term ToTerm(const auto& timing, int clientStartOffsetSeconds, int clientEndOffsetSeconds) {
    return {timing.timeStartAt, timing.timeEndAt, clientStartOffsetSeconds, clientEndOffsetSeconds};
}

}
}
