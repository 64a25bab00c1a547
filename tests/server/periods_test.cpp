/*
 * Checks that MovePeriods shifts recurring rows to an occurrence that suits the given time, leaves
 * a row without everyDays as it is, and narrows from and until to a range around that time.
 */
#include "server/periods.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace velmorine::server {

constexpr int64_t day = 24 * 60 * 60 * 1000;

// Two events of ten days that take turns, each with two days more for its rewards; and one that comes once.
TEST(Periods, SomethingIsAlwaysOn) {
    const auto rows = nlohmann::json::array(
        {{{"code", 1}, {"startAt", 0}, {"endAt", 10 * day}, {"rewardAt", 12 * day}, {"everyDays", 20}},
         {{"code", 2}, {"startAt", 10 * day}, {"endAt", 20 * day}, {"rewardAt", 22 * day}, {"everyDays", 20}},
         {{"code", 3}, {"startAt", day}, {"endAt", 2 * day}}});
    // At 12 * day the first row may stay where it is; one millisecond later its rewardAt must be
    // 32 * day or later. At -5 * day the second row has to move back and start at -10 * day.
    for (const int64_t now :
         {int64_t{0}, 12 * day, 12 * day + 1, 365 * day, 365 * day + day / 2, 20'000 * day, -5 * day}) {
        int64_t from = INT64_MIN, until = INT64_MAX;
        const auto moved = nlohmann::json::parse(MovePeriods(rows.dump(), now, from, until));
        int running = 0;
        for (int i : {0, 1}) {
            const int64_t start = moved[i]["startAt"], end = moved[i]["endAt"], reward = moved[i]["rewardAt"];
            EXPECT_EQ(end - start, 10 * day);
            EXPECT_EQ(reward - end, 2 * day);
            EXPECT_EQ((start - int64_t(rows[i]["startAt"])) % (20 * day), 0);
            EXPECT_LE(now, reward);  // rewards of what has ended can still be had
            running += start <= now && now <= end;
        }
        EXPECT_GE(running, 1) << now;
        EXPECT_EQ(moved[2], rows[2]);
        EXPECT_TRUE(from <= now && now <= until);
        // The braces copy both limits before the first call can overwrite them.
        for (const int64_t then : {from, until}) EXPECT_EQ(MovePeriods(rows.dump(), then, from, until), moved.dump());
        EXPECT_NE(MovePeriods(rows.dump(), until + 1, from, until), moved.dump());
    }
}

}
