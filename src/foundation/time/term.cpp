#include "foundation/time/term.h"

#include "foundation/time/time_extension.h"

#include <fmt/format.h>

#include <algorithm>

namespace velmorine {

// Converts milliseconds since 1970 to a date, or to DateNone if there is no value. Clamps values that are out of range.
static DateTime ToClampedDate(std::optional<int64_t> ms) {
    // The earliest date would be DateNone, so clamp to the next millisecond.
    static const int64_t minMs = TimeExtension::DateTimeToUnixTimeMs(DateTime::MinValue) + 1;
    return ms ? TimeExtension::MsToDateTime(std::clamp(*ms, minMs, TimeExtension::MaxMs)) : DateNone;
}
static DateTime ShiftDate(DateTime date, int seconds) {
    const Ticks shiftedTicks = date.SinceYearOne() + std::chrono::seconds(seconds);
    return DateTime(std::clamp(shiftedTicks, DateTime::MinValue.SinceYearOne(), DateTime::MaxValue.SinceYearOne()));
}

Term::Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds)
    : clientStartOffset_(clientStartOffsetSeconds), clientEndOffset_(clientEndOffsetSeconds) {
    if (start != DateNone) startAt_ = ShiftDate(start, clientStartOffsetSeconds);
    if (end != DateNone) endAt_ = ShiftDate(end, clientEndOffsetSeconds);
}

Term::Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
           int clientEndOffsetSeconds)
    : Term(ToClampedDate(startMs), ToClampedDate(endMs), clientStartOffsetSeconds, clientEndOffsetSeconds) {}

std::string Term::ToString() const {
    return fmt::format("{{startAt:{}, endAt:{}}}", startAt_.ToString(), endAt_.ToString());
}

}
