#include "foundation/time/term.h"

#include "foundation/time/time_extension.h"

#include <fmt/format.h>

namespace velmorine {

static DateTime FromMs(std::optional<int64_t> ms) { return ms ? TimeExtension::MsToDateTime(*ms) : DateNone; }

Term::Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds) {
    if (start != DateNone) startAt_ = start + std::chrono::seconds(clientStartOffsetSeconds);
    if (end != DateNone) endAt_ = end + std::chrono::seconds(clientEndOffsetSeconds);
}

Term::Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
           int clientEndOffsetSeconds)
    : Term(FromMs(startMs), FromMs(endMs), clientStartOffsetSeconds, clientEndOffsetSeconds) {}

std::string Term::ToString() const {
    return fmt::format("{{startAt:{}, endAt:{}}}", startAt_.ToString(), endAt_.ToString());
}

}
