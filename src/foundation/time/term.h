#pragma once
#include "foundation/time/date_time.h"

#include <optional>

namespace velmorine {

// A period between two dates, such as the duration of an event. The offsets shift its start and end, because some
// events and products are shown for slightly less time than their data says.
class Term {
public:
    Term() = default;  // a period without a start or end
    // DateNone stands for no start or no end.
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
    // Whether the period has a start or an end.
    bool IsValid() const { return startAt_ != DateTime::MinValue || endAt_ != DateTime::MaxValue; }
    std::string ToString() const;

private:
    DateTime startAt_ = DateTime::MinValue, endAt_ = DateTime::MaxValue;
    int clientStartOffset_ = 0, clientEndOffset_ = 0;
};

}
