#pragma once
#include "foundation/time/date_time.h"

#include <optional>

namespace velmorine {

// A period between two dates, for example of an event. The offsets move its start and end, because the game shows some
// events and products for slightly less time than their data says.
class Term {
public:
    Term() = default;  // a period without a start or end
    // If `start` or `end` is DateNone, the period has no start or end.
    Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds);
    Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
         int clientEndOffsetSeconds);

    DateTime StartAt() const { return startAt_; }
    DateTime EndAt() const { return endAt_; }
    int ClientStartOffsetMinute() const { return clientStartOffset_; }  // in seconds, despite the function's name
    int ClientEndOffsetMinute() const { return clientEndOffset_; }
    bool IsFuture(DateTime date) const { return date < startAt_; }
    bool IsOld(DateTime date) const { return endAt_ < date; }
    bool Contains(DateTime date) const { return !IsFuture(date) && !IsOld(date); }
    // Whether the period has a start or an end.
    bool IsValid() const { return startAt_ != DateTime::MinValue || endAt_ != DateTime::MaxValue; }
    std::string ToString() const;

private:
    DateTime startAt_ = DateTime::MinValue, endAt_ = DateTime::MaxValue;
    int clientStartOffset_ = 0, clientEndOffset_ = 0;
};

}
