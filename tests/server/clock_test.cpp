/*
 * Sets `now`, which the server reads as its clock, ahead or back, plays and claims rewards at the
 * wrong time, and then returns to compare scores, missions and response codes with those from
 * before. `MoveTo` stands for a client that starts anew, as it reads the version and signs in
 * again. Changes to `now` alone keep the master data the client already has, which the test about
 * songs relies on. Times are in milliseconds.
 */
#include "network/command/attendance.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "server_test.h"

#include <algorithm>

// Tests what happens if the machine's clock is temporarily wrong.
namespace velmorine::server {

using namespace ResponseCode;

struct ClockTest : ServerTest {
    // Starting an hour after the end of a week and advancing in whole weeks keeps the time of the
    // week. A jump of 8 days then passes the ends of both the league's week and the ranking event,
    // while the next two days are still in the same week.
    ClockTest() {
        MoveTo(EndOfWeek(now) + hour);
        FinishTutorial();
        const auto isSoonOver = [this] {
            const auto season = Ask(RankingEventCommand::getRankingInfo).result;
            return season.isEvent && season.endAt < now + 4 * day;
        };
        while (!isSoonOver()) MoveTo(now + 7 * day);  // until a Monday shortly before the end of a ranking event
    }
    void MoveTo(int64_t time) {
        now = time;
        ReadVersion();
        SignIn();
    }
    void Play(int score) {
        const int64_t session = Ask(GameCommand::stageStart, 1, Difficult::EASY, -1).result;
        EXPECT_EQ(Ask(GameCommand::stageComplete, session, score, 0, 0, 0, 300, 300, {}, 9, 0, {}, "[]").code, OK);
    }
    int16_t CurrentEvent() { return Ask(PromotionCommand::getCollectEventInfo, 1).code == OK ? 1 : 2; }
    // Claims several recurring rewards and returns the response codes.
    std::map<std::string, int> TakeDailyOffers() {
        return {
            {"attendance", Ask(AttendanceCommand::checkAttendance).code},
            {"box", Ask(PromotionCommand::playGotcha, CurrentEvent(), CollectEventBoxOpenType::PremiumBoxFree).code},
            {"event", Ask(AttendanceCommand::checkEventAttendance, 1).code},
            {"advertisement", Ask(PromotionCommand::provideAdminReward, ADType::DIAMOND1).code}};
    }
    // Collects values that must not fall after a detour in time. A missing row counts as -1, so
    // that a lost score fails the comparison with an earlier positive one.
    std::map<std::string, int64_t> Standings() {
        const auto league = Ask(LeagueWeeklyCommand::getRank).result;
        const auto marathon = Ask(MarathonEventCommand::getStatus).result;
        const auto myRow = std::ranges::find(league.ranking, me.userObjectID, &LeagueWeeklyRanking::objectId);
        const auto song = Ask(GameCommand::getRankTopNMe, 1, Difficult::EASY).result.rankingUserInfo;
        const auto season = Ask(RankingEventCommand::getRankingInfo).result.rankList;
        return {{"league's end", league.endAt},
                {"league", myRow == league.ranking.end() ? -1 : myRow->score1},
                {"ranking event", season.empty() ? -1 : season[0].totalScore},
                {"marathon", marathon.totalPoints},
                {"tickets", marathon.itemQuantity},
                {"items", Ask(PromotionCommand::getCollectEventInfo, CurrentEvent()).result.itemHaveCount},
                {"mileage", Ask(AccountCommand::getMileage).result.weeklyMileage},
                {"best of the song", song.size() > 1 ? song[1].score : -1},
                {"first letter",
                 std::ranges::count(Ask(PostBoxCommand::getMessageList).result, "Locale@70210003", &Message::subject)}};
    }
    int64_t Missions() { return Ask(ScheduleCommand::getScheduleData).result.at(0).progressId; }
};

TEST_F(ClockTest, RestoresEverythingAfterTheClockWasAhead) {
    Ask(PostBoxCommand::pullNoticeMessage);
    Play(90'000), Play(90'000);
    const int64_t reward = Ask(MarathonEventCommand::getPointReward).result.at(0).code;
    EXPECT_EQ(Ask(MarathonEventCommand::exchangePointReward, reward).code, OK);
    const auto standings = Standings();
    // Otherwise a value of 0 or -1 before and after would pass the comparisons below without
    // testing anything.
    for (auto& [name, value] : standings) EXPECT_GT(value, 0) << name;
    // 8 days lead into the following week; 2 * 7 * 52 = 728 days are 104 whole weeks, so the
    // weekday stays the same.
    for (const int daysAhead : {8, 2 * 7 * 52}) {
        SCOPED_TRACE(daysAhead);
        const int64_t today = now, missions = Missions();
        MoveTo(today + daysAhead * day);
        Ask(PostBoxCommand::pullNoticeMessage);
        // Leaves scores, claims and missions with dates in the future. The 70,000 points are below
        // the earlier 90,000 and must not lower any standing.
        Play(70'000), TakeDailyOffers(), Missions(), Standings();
        MoveTo(today);
        EXPECT_EQ(Missions(), missions);
        MoveTo(today + day);
        for (auto& [name, value] : Standings()) EXPECT_GE(value, standings.at(name)) << name;
        EXPECT_EQ(Standings().at("league's end"), standings.at("league's end"));
        EXPECT_NE(Missions(), missions);
        // Claims made on the later date must not block those of the day after `today`.
        for (auto& [name, code] : TakeDailyOffers()) EXPECT_EQ(code, OK) << name;
    }
}

TEST_F(ClockTest, GivesNothingTwiceAfterTheClockWasBehind) {
    for (const int daysBehind : {2, 7, 14}) {
        SCOPED_TRACE(daysBehind);
        for (auto& [name, code] : TakeDailyOffers()) EXPECT_EQ(code, OK) << name;
        const int64_t today = now, missions = Missions();
        MoveTo(today - daysBehind * day);
        // These claims may succeed or fail; what counts is that they don't make the offers
        // available again a minute after `today`.
        TakeDailyOffers(), Missions();
        MoveTo(today + 60'000);
        for (auto& [name, code] : TakeDailyOffers()) EXPECT_LT(code, 0) << name;
        EXPECT_EQ(Missions(), missions);
        MoveTo(today + day);
    }
}

// If the machine sleeps or its clock is corrected while a song is paused, there may be new master data afterwards. The
// player must still be able to finish the song.
TEST_F(ClockTest, AcceptsOldMasterDataUntilASongEnds) {
    const auto askFromLobby = [this] { return Ask(LeagueWeeklyCommand::getRank).code; };
    const auto start = [this] { return Ask(GameCommand::stageStart, 1, Difficult::EASY, -1); };
    const auto complete = [this](int64_t session) {
        return Ask(GameCommand::stageComplete, session, 9'000, 0, 0, 0, 300, 300, {}, 9, 0, {}, "[]").code;
    };
    MoveTo(now + 2 * hour);  // by then, the previous master data is no longer accepted
    for (const int days : {21, -21}) {
        SCOPED_TRACE(days);
        const int64_t today = now;
        Play(90'000), askFromLobby();
        acceptsNewVersion = false;
        now += days * day;
        EXPECT_EQ(askFromLobby(), REQUIRED_UPDATE_ASSET_DATA);

        MoveTo(today);
        const int64_t session = start().result;
        // `now` changes without `MoveTo`, as a paused song goes on with the old master data.
        now += days * day;
        EXPECT_EQ(Ask(PlatformCommand::getTimestamp, false).result, now);
        EXPECT_EQ(complete(session), OK);
        EXPECT_EQ(askFromLobby(), OK);

        // After the jump, a song can be started at 0:59:59.999. An hour later, at 1:59:59.999, it
        // can be completed, but no further one started, and at 2:59:59.999 even the timestamp is
        // refused.
        now += hour - 1;
        const int64_t nextSession = start().result;
        EXPECT_GT(nextSession, 0) << "there is time for another song";
        now += hour;
        EXPECT_EQ(complete(nextSession), OK);
        EXPECT_EQ(askFromLobby(), OK);
        EXPECT_EQ(start().code, REQUIRED_UPDATE_ASSET_DATA);
        now += hour;
        EXPECT_EQ(Ask(PlatformCommand::getTimestamp, false).code, REQUIRED_UPDATE_ASSET_DATA)
            << "outside songs, old master data is always rejected";
        EXPECT_EQ(askFromLobby(), REQUIRED_UPDATE_ASSET_DATA);
        acceptsNewVersion = true;
        MoveTo(today + day);
    }
}

TEST_F(ClockTest, KeepsConsecutiveDaysAfterTheClockWasAhead) {
    now = 1'800'000'000'000;  // 15 January 2027
    const auto takeReward = [this] { return Ask(AttendanceCommand::checkAttendance).code; };
    const auto consecutiveDays = [this] { return Ask(AttendanceCommand::getAttendanceInfo).result.consecutiveCount; };
    // Counting from day 0, rewards are taken on days 0, 1 and 6, and the gap resets the count to
    // 1. Back on day 1, the reward of day 6 must not count: the result is 2, and day 2 makes it 3.
    takeReward(), now += day, takeReward();
    now += 5 * day, takeReward();
    EXPECT_EQ(consecutiveDays(), 1);
    now -= 5 * day;
    EXPECT_EQ(consecutiveDays(), 2);
    EXPECT_EQ(takeReward(), ATTENDANCE_HAD_REWARD);
    now += day;
    EXPECT_EQ(takeReward(), OK);
    EXPECT_EQ(consecutiveDays(), 3);
}

}
