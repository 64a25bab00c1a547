/*
 * Moves a clock through the schedule of recurring events and checks that they keep coming. The
 * first three tests build their own Content beside the fixture's server and step it through 28
 * days, calling UpdateRecurringSheetsIfDue before they look at its rows or files. The last test
 * passes handmade rows straight to UpdateRecurringRows and checks both the moved rows and the
 * range of times for which they hold.
 */
#include "server/recurring_rows.h"

#include "records/asset/events.h"
#include "records/asset/stores.h"
#include "server/content.h"
#include "server/rules/rules.h"
#include "server_test.h"

#include <set>

namespace velmorine::server {

// On any day, at least two events must be running in addition to the league.
TEST_F(ServerTest, AlwaysRunsSeveralEvents) {
    Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    std::set<int64_t> starts;
    for (int i = 0; i < 28; ++i, now += day) {
        content.UpdateRecurringSheetsIfDue(now);
        int running = 0;
        // The end is passed as a member pointer because collect events count until
        // timeGetItemEndAt, the other two kinds until timeEndAt.
        const auto countRunning = [&](auto sheet, auto end) {
            for (const auto& event : content.Rows(sheet))
                if (event.timeStartAt <= now && now <= event.*end) ++running, starts.insert(*event.timeStartAt);
        };
        countRunning(Sheet<MarathonEventData>{"marathoneventdata"}, &MarathonEventData::timeEndAt);
        countRunning(Sheet<CollectEventData>{"collecteventdata"}, &CollectEventData::timeGetItemEndAt);
        countRunning(Sheet<RaffleEventData>{"raffleeventdata"}, &RaffleEventData::timeEndAt);
        EXPECT_GE(running, 2) << i;
    }
    EXPECT_GE(starts.size(), 4) << "events must start on different days";
}

// The game doesn't reload its tables while it runs, so they must already contain the next raffle and weekly gift.
TEST_F(ServerTest, IncludesTheNextRaffleAndWeeklyGiftInItsTables) {
    Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    const auto checkCurrentAndNext = [&](auto rows) {
        int64_t time = now;
        for (const char* name : {"current", "next"}) {
            const auto isActive = [&](auto& row) { return IsActive(row, time); };
            // Has to come before the next line, which dereferences the match and would otherwise
            // read past the rows. The second pass looks one millisecond after the first period's
            // end, so a gap or an overlap at that moment fails.
            ASSERT_EQ(std::ranges::count_if(rows, isActive), 1) << name;
            time = *std::ranges::find_if(rows, isActive)->timeEndAt + 1;
        }
    };
    for (int i = 0; i < 28; ++i, now += day) {
        SCOPED_TRACE(i);
        content.UpdateRecurringSheetsIfDue(now);
        checkCurrentAndNext(content.Rows(Sheet<RaffleEventData>{"raffleeventdata"}));
        auto gifts = content.Rows(Sheet<DiamondStoreEventData>{"cashpurchaseeventdata"});
        // Keeps a single offer, since the check accepts just one active row at a time.
        std::erase_if(gifts, [](auto& event) { return event.diamondStoreCode != 7; });
        checkCurrentAndNext(gifts);
    }
}

// Every new version of the master data forces players to restart the game. So changes to tables that only the server
// reads must not create one.
TEST_F(ServerTest, ChangesItsVersionOnlyWithTheGamesTables) {
    Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    const std::string serverSheetPath = fmt::format("/live/asset/{:08x}.json.gz", VersionOf("gameeventdata"));
    int versions = 0;
    for (int i = 0; i < 28; ++i) {
        const int version = content.version;
        // This must be a copy taken before the update, or the files would be compared with
        // themselves.
        const auto previousFiles = content.generatedFiles;
        content.UpdateRecurringSheetsIfDue(now += day);
        bool isNew = false;
        // Skips /live/bundle/, where common.ver gives the version itself. For other paths at()
        // throws if the file didn't exist the day before, so an update may change such files but
        // not add one.
        for (auto& [path, bytes] : content.generatedFiles)
            if (path != serverSheetPath && !path.starts_with("/live/bundle/") && previousFiles.at(path) != bytes)
                isNew = true;
        EXPECT_EQ(content.version != version, isNew) << i;
        versions += isNew;
    }
    EXPECT_TRUE(versions > 0 && versions < 28) << versions;
}

// Two ten-day events that alternate, each followed by two days for collecting rewards, and one that doesn't recur.
TEST(Periods, AlwaysIncludeARunningEvent) {
    const auto rows = nlohmann::json::array(
        {{{"code", 1}, {"startAt", 0}, {"endAt", 10 * day}, {"rewardAt", 12 * day}, {"everyDays", 20}},
         {{"code", 2}, {"startAt", 10 * day}, {"endAt", 20 * day}, {"rewardAt", 22 * day}, {"everyDays", 20}},
         {{"code", 3}, {"startAt", day}, {"endAt", 2 * day}}});
    // Day 365 is 18 * 20 + 5, so the first row has to run from day 360 to day 370. On day 20'000
    // one event begins at the moment the other ends.
    for (const int64_t now :
         {int64_t{0}, 12 * day, 12 * day + 1, 365 * day, 365 * day + day / 2, 20'000 * day, -5 * day}) {
        int64_t from = INT64_MIN, until = INT64_MAX;
        const auto movedRows = nlohmann::json::parse(UpdateRecurringRows(rows.dump(), now, from, until));
        int running = 0;
        for (int i : {0, 1}) {
            const int64_t start = movedRows[i]["startAt"], end = movedRows[i]["endAt"],
                          reward = movedRows[i]["rewardAt"];
            EXPECT_EQ(end - start, 10 * day);
            EXPECT_EQ(reward - end, 2 * day);
            EXPECT_EQ((start - int64_t(rows[i]["startAt"])) % (20 * day), 0);
            EXPECT_LE(now, reward);  // rewards can still be collected after the end
            running += start <= now && now <= end;
        }
        EXPECT_GE(running, 1) << now;
        EXPECT_EQ(movedRows[2], rows[2]);
        EXPECT_TRUE(from <= now && now <= until);
        for (const int64_t boundary : {from, until})
            EXPECT_EQ(UpdateRecurringRows(rows.dump(), boundary, from, until), movedRows.dump());
        // This makes until the last millisecond for which the result holds. It also relies on
        // until having been lowered, as INT64_MAX + 1 would overflow.
        EXPECT_NE(UpdateRecurringRows(rows.dump(), until + 1, from, until), movedRows.dump());
    }
}

}
