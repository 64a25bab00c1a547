/*
 * Checks conversions between Unix times and DateTime values in UTC+9, the parsing of dates, and
 * terms with optional ends. Direct conversions throw when a time is out of range, while the text
 * parsers return DateNone and ToTerm accepts such ends.
 */
#include "foundation/time/time_extension.h"

#include <gtest/gtest.h>

namespace velmorine {

using namespace TimeExtension;

TEST(Time, ReadsServerTimesAsUtcPlus9) {
    EXPECT_EQ(MsToDateTime(0), DateTime(1970, 1, 1, 9));
    EXPECT_EQ(MsToDateTime(1'546'268'400'000), DateTime(2019, 1, 1));
    EXPECT_EQ(MsToDateTime(1'546'268'399'999).ToString(), "2018-12-31 23:59:59");
    EXPECT_EQ(DateTimeToUnixTimeMs(DateTime::MaxValue), MaxMs);
    EXPECT_EQ(MsToDateTime(MaxMs).ToString("yyyy.MM.dd."), "9999.12.31.");
    // The first two values lie one millisecond outside the range: midnight of 0001-01-01 in UTC+9
    // is -62,135,629,200,000.
    for (int64_t ms : {MaxMs + 1, -62'135'629'200'001, INT64_MAX, INT64_MIN})
        EXPECT_THROW(MsToDateTime(ms), std::out_of_range) << ms;
    EXPECT_EQ(DateTimeToUnixTimeMs(UnixBaseTime + Ticks(-5000)), 0);  // half a millisecond is rounded towards 0
    EXPECT_EQ(DateTimeToUnixTimeUs(UsToDateTime(-7)), -7);
    EXPECT_EQ(DateTimeToUnixTimeSecString(SecToDateTime(-1)), "-1");
    // This day was a Thursday, so the count starts with Sunday as 0.
    EXPECT_EQ(DateTime(2024, 2, 29).DayOfWeek(), 4);
}

TEST(Time, ParsesTexts) {
    EXPECT_EQ(MsStringToDateTime(" 1546268400000"), DateTime(2019, 1, 1));
    // The last number fits into 64 bits but lies beyond the year 9999.
    for (auto text : {"", "12a", "99999999999999999999", "9999999999999999"})
        EXPECT_EQ(MsStringToDateTime(text), DateNone) << text;
    EXPECT_EQ(ToDateFromDashStyle120("2019-03-15 21:05:00"), DateTime(2019, 3, 15, 21, 5));
    for (auto text : {"", "2019/03/15 21:05:00", "2019-02-29 21:05:00", "2019-03-15 21:05", "2019-03-15 24:00:00"})
        EXPECT_EQ(ToDateFromDashStyle120(text), DateNone) << text;
    EXPECT_EQ(ToDateString(20191105), "19. 11. 05");
}

TEST(Term, IncludesBothEndsAndCanBeUnlimited) {
    using namespace std::chrono_literals;
    const DateTime start = MsToDateTime(0), end = MsToDateTime(100'000);
    // The last two arguments shift the ends by seconds, so the term runs from 5 s to 95 s after
    // the start of Unix time.
    const Term term(0, 100'000, 5, -5);
    EXPECT_TRUE(term.Contains(start + 5s) && term.Contains(end + -5s));
    EXPECT_TRUE(term.IsFuture(start + 5s + Ticks(-1)) && term.IsOld(end + -5s + Ticks(1)));

    struct {
        std::optional<int64_t> timeStartAt, timeEndAt;
    } row;
    // Without either end the term is not valid, yet it contains even the last possible moment.
    EXPECT_FALSE(ToTerm(row, 5, -5).IsValid());
    EXPECT_TRUE(ToTerm(row, 5, -5).Contains(DateTime::MaxValue));
    row.timeEndAt = 0;
    EXPECT_EQ(ToTerm(row, 5, -5).StartAt(), DateTime::MinValue);
    EXPECT_EQ(ToTerm(row, 5, -5).EndAt(), start + -5s);
    row.timeEndAt = 253'402'300'799'000;  // the end of 9999 in UTC, which is beyond the maximum in UTC+9
    EXPECT_TRUE(ToTerm(row, 5, 5).Contains(start));
    // MsToDateTime throws for this value, but here it must simply give a term that is already
    // over.
    row.timeEndAt = INT64_MIN;
    EXPECT_TRUE(ToTerm(row, 5, -5).IsOld(start));
}

}
