#include "foundation/time/term.h"

#include "foundation/time/time_extension.h"

#include <fmt/format.h>

#include <algorithm>

namespace velmorine {

// Bounds come from outside. One that lies beyond all dates is the last, or the first, that there is.
static DateTime FromMs(std::optional<int64_t> ms) {
    static const int64_t first = TimeExtension::DateTimeToUnixTimeMs(DateTime::MinValue) + 1;  // which is no DateNone
    return ms ? TimeExtension::MsToDateTime(std::clamp(*ms, first, TimeExtension::MaxMs)) : DateNone;
}
static DateTime Moved(DateTime date, int seconds) {
    const Ticks moved = date.SinceYearOne() + std::chrono::seconds(seconds);
    return DateTime(std::clamp(moved, DateTime::MinValue.SinceYearOne(), DateTime::MaxValue.SinceYearOne()));
}

Term::Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds)
    : clientStartOffset_(clientStartOffsetSeconds), clientEndOffset_(clientEndOffsetSeconds) {
    if (start != DateNone) startAt_ = Moved(start, clientStartOffsetSeconds);
    if (end != DateNone) endAt_ = Moved(end, clientEndOffsetSeconds);
}

Term::Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
           int clientEndOffsetSeconds)
    : Term(FromMs(startMs), FromMs(endMs), clientStartOffsetSeconds, clientEndOffsetSeconds) {}

std::string Term::ToString() const {
    return fmt::format("{{startAt:{}, endAt:{}}}", startAt_.ToString(), endAt_.ToString());
}

}
