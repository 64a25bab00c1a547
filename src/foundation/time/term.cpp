#include "foundation/time/term.h"

#include "foundation/time/time_extension.h"

#include <fmt/format.h>

#include <algorithm>

namespace velmorine {

// Bounds come from external data. Those outside the valid range are clamped.
static DateTime FromMs(std::optional<int64_t> ms) {
    // + 1, because MinValue itself means DateNone.
    static const int64_t first = TimeExtension::DateTimeToUnixTimeMs(DateTime::MinValue) + 1;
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
