#pragma once
#include "foundation/time/date_time.h"

#include <optional>

namespace velmorine {

// A time period, including both its start and its end. The offsets shift these bounds, because the client's periods are
// usually slightly shorter than the server's.
class Term {
public:
    Term() = default;  // unbounded
    // If `start` or `end` is DateNone, the period is unbounded on that side.
    Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds);
    Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
         int clientEndOffsetSeconds);

    DateTime StartAt() const { return startAt_; }
    DateTime EndAt() const { return endAt_; }
    int ClientStartOffsetMinute() const { return clientStartOffset_; }  // in seconds, despite the name
    int ClientEndOffsetMinute() const { return clientEndOffset_; }
    bool IsFuture(DateTime date) const { return date < startAt_; }
    bool IsOld(DateTime date) const { return endAt_ < date; }
    bool Contains(DateTime date) const { return !IsFuture(date) && !IsOld(date); }
    bool IsValid() const { return startAt_ != DateTime::MinValue || endAt_ != DateTime::MaxValue; }  // has any bound
    std::string ToString() const;

private:
    DateTime startAt_ = DateTime::MinValue, endAt_ = DateTime::MaxValue;
    int clientStartOffset_ = 0, clientEndOffset_ = 0;
};

}
