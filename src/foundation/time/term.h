#pragma once
#include "foundation/time/date_time.h"

#include <optional>

namespace velmorine {

// A period, both ends included. The client moves the bounds that are there by some seconds of its own, so that it takes
// a period as a little narrower than the server does.
class Term {
public:
    Term() = default;                                                                              // open at both ends
    Term(DateTime start, DateTime end, int clientStartOffsetSeconds, int clientEndOffsetSeconds);  // DateNone is open
    Term(std::optional<int64_t> startMs, std::optional<int64_t> endMs, int clientStartOffsetSeconds,
         int clientEndOffsetSeconds);

    DateTime StartAt() const { return startAt_; }
    DateTime EndAt() const { return endAt_; }
    int ClientStartOffsetMinute() const { return clientStartOffset_; }  // seconds in spite of the name, as given
    int ClientEndOffsetMinute() const { return clientEndOffset_; }
    bool IsFuture(DateTime date) const { return date < startAt_; }
    bool IsOld(DateTime date) const { return endAt_ < date; }
    bool Contains(DateTime date) const { return !IsFuture(date) && !IsOld(date); }
    bool IsValid() const { return startAt_ != DateTime::MinValue || endAt_ != DateTime::MaxValue; }  // has a bound
    std::string ToString() const;

private:
    DateTime startAt_ = DateTime::MinValue, endAt_ = DateTime::MaxValue;
    int clientStartOffset_ = 0, clientEndOffset_ = 0;
};

}
