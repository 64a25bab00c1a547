/*
 * Moves the server's clock through days, months and years and checks what the monthly, event and
 * comeback calendars give. The shared variable now is that clock: a test changes it and then asks
 * for a reward, so the order of these steps decides which day is collected. Rewards listed in a
 * reply are compared with the player's balances, which shows that they were really paid. The later
 * tests set the clock wrong or store older records, to check that no day is lost or paid twice.
 */
#include "network/command/attendance.h"

#include "network/command/messages.h"
#include "server/rules/music.h"
#include "server_test.h"

#include <set>

namespace velmorine::server {

using namespace ResponseCode;

// The tests start on 15 January 2027, at 17:00 in Seoul and Tokyo.
struct AttendanceTest : ServerTest {
    AttendanceTest() { SignIn(); }
    Reply<std::vector<RecentProvide>> TakeReward() { return Ask(AttendanceCommand::checkAttendance); }
    AttendanceInfo Info() { return Ask(AttendanceCommand::getAttendanceInfo).result; }
    // Tests compare this sum before and after a reward with the quantities in the reply. A
    // calendar that gives something not counted here would make them fail, so a new currency has
    // to be added.
    int64_t SumOfCurrencies() {  // includes all currencies that the calendars give
        const network::Player me = Me();
        return me.freeDiamond + me.freeRhythmPoint + me.headphone + me.freeHeadphone + me.freeRuby + me.unlockTicket +
               me.videoWatchItem + me.qx47_ruby + me.qx47_sapphire + me.qx47_emerald;
    }
    static int64_t Sum(const std::vector<RecentProvide>& rewards) {
        int64_t sum = 0;
        for (auto& reward : rewards) sum += reward.quantity;
        return sum;
    }
    static int CountOf(const std::vector<RecentProvide>& rewards, const std::string& tag) {
        return int(std::ranges::count(rewards, tag, &RecentProvide::tag));
    }
};

TEST_F(AttendanceTest, RewardsEachDayOnceDespiteRetries) {
    EXPECT_FALSE(Info().day15);
    const int64_t previousSum = SumOfCurrencies();
    const auto firstReply = TakeReward();
    ASSERT_EQ(firstReply.code, OK);
    // Retry must get the first reply again, character for character, so a client that lost it
    // still learns its reward. A new request on the same day is refused instead, and the sum below
    // shows a single payment.
    EXPECT_EQ(Retry(AttendanceCommand::checkAttendance).json->dump(), firstReply.json->dump());
    EXPECT_EQ(TakeReward().code, ATTENDANCE_HAD_REWARD);
    EXPECT_GT(Sum(firstReply.result), 0);
    EXPECT_EQ(SumOfCurrencies(), previousSum + Sum(firstReply.result));
    EXPECT_TRUE(Info().day15);
    EXPECT_EQ(Info().consecutiveCount, 1);
}

TEST_F(AttendanceTest, StartsDaysAtMidnightAndNeverRepeatsThem) {
    TakeReward();
    // From 17:00 it is seven hours to midnight, so this stops just before the new day and the next
    // step reaches it.
    now += 7 * hour - 1000;
    EXPECT_EQ(TakeReward().code, ATTENDANCE_HAD_REWARD);
    now += 1000;
    EXPECT_EQ(TakeReward().code, OK);
    now -= day;
    EXPECT_EQ(TakeReward().code, ATTENDANCE_HAD_REWARD) << "the clock was set back by a day";
    EXPECT_TRUE(Info().day15) << "the game must not offer this day again";
    // The clock now shows 11 January, a day that was never collected. It can be taken although
    // later days already were.
    now -= 4 * day;
    EXPECT_FALSE(Info().day11) << "the clock may have been ahead before";
    EXPECT_EQ(TakeReward().code, OK);
    now += 4 * day;
    EXPECT_TRUE(Info().day15) << "collected days stay collected";
    EXPECT_EQ(TakeReward().code, ATTENDANCE_HAD_REWARD);
}

TEST_F(AttendanceTest, GivesExtraRewardsForConsecutiveDays) {
    constexpr auto extraRewardTag = "attendanceConsecutiveReward";
    // The third day in a row brings the extra reward, and the fourth brings none.
    for (const int extraRewardCount : {0, 0, 1, 0}) {
        EXPECT_EQ(CountOf(TakeReward().result, extraRewardTag), extraRewardCount);
        now += day;
    }
    // The loop collected 15 to 18 January and ended on the 19th. Moving on to the 20th leaves the
    // 19th out, which breaks the series.
    now += day;
    EXPECT_EQ(Info().consecutiveCount, 0);
    TakeReward();
    EXPECT_EQ(Info().consecutiveCount, 1);
    now += 12 * day;  // 1 February
    const AttendanceInfo nextMonth = Info();
    for (const bool isTaken : nextMonth.GetTakeRewardArray()) EXPECT_FALSE(isTaken);
}

TEST_F(AttendanceTest, HasAGiftForEveryDayOfAYear) {
    // Runs from 15 January 2027 to 15 January 2028, so each date of the year occurs. Event gifts
    // are collected too, because their tickets count in the total below.
    for (int i = 0; i < 366; ++i, now += day) {
        ASSERT_GT(Sum(TakeReward().result), 0) << i;
        for (auto& event : Ask(AttendanceCommand::getEventAttendanceList).result)
            Ask(AttendanceCommand::checkEventAttendance, event.attendanceCode);
    }
    // Loads the same content as the server, for the current date, to count the locked songs. The
    // tickets must match that number exactly; too few would fail as well.
    const Content content(SOURCES "/build/assets/", server->key(), server->address(), now);
    EXPECT_EQ(Me().unlockTicket, std::ranges::count_if(content.Rows(songSheet), &MusicData::isLocked))
        << "more tickets would be useless";
}

TEST_F(AttendanceTest, RewardsEachDayOfAnEventOnce) {
    const auto list = [&] { return Ask(AttendanceCommand::getEventAttendanceList).result; };
    const auto takeGift = [&](int event) { return Ask(AttendanceCommand::checkEventAttendance, event); };
    // A new player's event calendar opens on the fourth day, here 18 January.
    now += 3 * day;
    ASSERT_EQ(list().size(), 1) << "one for all players; no seasonal calendar is running";
    const int event = list()[0].attendanceCode;
    // Gifts are two days apart, so the calendar must count collected gifts and not days since it
    // opened.
    for (int i = 1; i <= 7; ++i, now += 2 * day) {
        EXPECT_EQ(list().at(0).attendanceCount, i - 1);
        const auto reply = takeGift(event);
        EXPECT_GE(CountOf(reply.result, fmt::format("attendanceEventReward_{}_{}", event, i)), 1);
        EXPECT_EQ(takeGift(event).code, REWARD_RECEIVED);
        EXPECT_TRUE(list().at(0).provided);
        // The count doesn't include today's gift until the next day; today it shows only in
        // provided.
        EXPECT_EQ(list().at(0).attendanceCount, i - 1);
    }
    EXPECT_TRUE(list().empty());
    EXPECT_EQ(takeGift(event).code, REWARD_RECEIVED);
    EXPECT_EQ(takeGift(2).code, DATE_MISMATCH);
    // Cut to 16 bits, this number would equal the running event, so it shows that the code is
    // compared in full.
    EXPECT_EQ(takeGift(event + 65536).code, DATE_MISMATCH);
}

TEST_F(AttendanceTest, RestartsSeasonalCalendarsEveryYear) {
    constexpr int winter = 2;
    const auto takeGift = [&] { return Ask(AttendanceCommand::checkEventAttendance, winter).code; };
    now += 335 * day;  // 16 December
    // Ten days of gifts plus 355 make a step of 365 days. After the leap day in 2028, the later
    // rounds start on 15 December, so the calendar has to be open by then.
    for (int year = 2027; year < 2032; ++year, now += 355 * day) {
        SCOPED_TRACE(year);
        for (int i = 0; i < 10; ++i, now += day) {
            const auto calendars = Ask(AttendanceCommand::getEventAttendanceList).result;
            const auto calendar = std::ranges::find(calendars, winter, &EventAttendanceList::attendanceCode);
            ASSERT_NE(calendar, calendars.end());
            EXPECT_EQ(calendar->attendanceCount, i);
            EXPECT_EQ(takeGift(), OK);
        }
        // The clock is one day past the tenth gift, so this refusal means that the calendar is
        // used up, not that today was already taken.
        EXPECT_EQ(takeGift(), REWARD_RECEIVED);
    }
}

TEST_F(AttendanceTest, GivesNewPlayersTheirOwnCalendarBeforeSeasonalOnes) {
    now += 170 * day;  // 4 July
    me = {}, SignIn();
    const auto count = [this] { return Ask(AttendanceCommand::getEventAttendanceList).result.size(); };
    // Nothing is collected here, so the player's own calendar stays from the fourth day on. A
    // seasonal one joins it on the eleventh day, 14 July.
    for (const size_t calendars : {0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 2}) {
        EXPECT_EQ(count(), calendars);
        now += day;
    }
}

TEST_F(AttendanceTest, RewardsReturningPlayersOnSevenDays) {
    const auto signIn = [&] {
        return Ask(AccountCommand::login, me.provider, me.userID, me.localPassword, Device::ANDROID, false, "")
            .pushText();
    };
    const auto takeGift = [&] { return Ask(AttendanceCommand::comebackAttendanceTakeReward); };
    const auto notices = [&] { return Ask(PromotionCommand::getNoticePopupData).result; };
    constexpr auto comebackPush = "comebackAttendanceAvailable";
    // An absence of 13 days is one too short. Signing in now counts as a visit, so the next
    // absence starts here and reaches 14 days below.
    now += 13 * day;
    EXPECT_EQ(signIn().find(comebackPush), std::string::npos);
    EXPECT_TRUE(notices().empty());
    EXPECT_EQ(takeGift().code, ATTENDANCE_HAD_REWARD);
    now += 14 * day;
    EXPECT_NE(signIn().find(comebackPush), std::string::npos);
    ASSERT_EQ(notices().size(), 3) << "one for each language group";
    now += hour, signIn();
    EXPECT_TRUE(notices().empty()) << "notices are shown once";
    // The seven gifts are three days apart: pauses cost nothing, and they are too short to count
    // as a new absence.
    for (int i = 0; i < 7; ++i, now += 3 * day) {
        signIn();
        const int64_t previousSum = SumOfCurrencies();
        const auto reply = takeGift();
        EXPECT_NE(reply.pushText().find(comebackPush), std::string::npos);
        EXPECT_GT(Sum(reply.result), 0);
        EXPECT_EQ(SumOfCurrencies(), previousSum + Sum(reply.result)) << i;
        EXPECT_EQ(takeGift().code, ATTENDANCE_HAD_REWARD);
    }
    // With the seventh gift taken, the push must be gone, or the game would go on offering an
    // empty calendar.
    EXPECT_EQ(signIn().find(comebackPush), std::string::npos);
}

// Each case covers 14 days around the end of a month. On the fifth day, the clock is wrong during one visit.
TEST_F(AttendanceTest, NeitherLosesNorRepeatsDaysIfTheClockIsWrong) {
    std::map<std::string, std::set<int64_t>> rewardedDays;  // the days on which each calendar gave a gift
    int extraRewardCount = 0;
    // Tries the three calendars once at the current clock. Refusals are fine, but insert() reports
    // a day that is already in the set, so a second gift from the same calendar on the same day
    // fails.
    const auto visit = [&] {
        SignIn();
        const auto month = TakeReward();
        extraRewardCount += CountOf(month.result, "attendanceConsecutiveReward");
        const std::pair<const char*, int> calendars[] = {
            {"month", month.code},
            {"event", Ask(AttendanceCommand::checkEventAttendance, 1).code},
            {"comeback", Ask(AttendanceCommand::comebackAttendanceTakeReward).code}};
        for (auto& [name, code] : calendars)
            if (code == OK)
                EXPECT_TRUE(rewardedDays[name].insert(DayOf(now)).second) << name << " twice on " << DayOf(now);
    };
    // The 36 days without a visit are enough to start the comeback calendar. The 14 days then run
    // from 20 February to 5 March, with 1 March as the tenth.
    const int64_t january = now, firstDay = now + 36 * day;  // 20 February
    for (const int clockErrorDays : {-1, -2, -7, -31, 1, 7, 31, 400})
        for (const bool isTakenBefore : {true, false}) {
            SCOPED_TRACE(fmt::format("wrong by {} days, taken before: {}", clockErrorDays, isTakenBefore));
            // Clearing me gives each case a new player, so the clock can return to January without
            // meeting days collected in an earlier case.
            now = january, me = {}, rewardedDays.clear(), extraRewardCount = 0;
            SignIn();
            for (now = firstDay; now < firstDay + 4 * day; now += day) visit();
            if (isTakenBefore) visit();
            // The correction uses the same amount, so the loop below starts on the true fifth day
            // again.
            now += clockErrorDays * day, visit(), now -= clockErrorDays * day;
            for (int today = 5; today <= 14; ++today, now += day) {
                visit();
                // A day that was already paid during the wrong visit is in the set too, so it
                // counts as collected when it really comes.
                EXPECT_TRUE(rewardedDays["month"].contains(DayOf(now)));
                // The series starts anew on 1 March: day 9 must reach at least 9, and day 10 at
                // least 1. The wrong visit may add to the count, hence no exact value.
                EXPECT_GE(Info().consecutiveCount, today > 9 ? today - 9 : today);
            }
            // They fall on 22 February, 26 February and 3 March. March has only five days here,
            // too few for another seven in a row.
            EXPECT_EQ(extraRewardCount, 3) << "rewards for 3 and 7 days in a row, and for 3 in March";
            EXPECT_EQ(rewardedDays["event"].size(), 7);
            // An absence of 14 days starts a comeback calendar, so a clock that is 31 or 400 days
            // ahead can start another one.
            if (clockErrorDays < 14) EXPECT_EQ(rewardedDays["comeback"].size(), 7);
            else EXPECT_GE(rewardedDays["comeback"].size(), 7) << "the player seemed to return after a long absence";
        }
}

// The record layout that the test below writes for all three calendars. The names passed to visit
// belong to the stored form and can differ from the members: takenDays is "taken".
struct OlderVisits {
    int64_t day = 0;
    int32_t count = 0, takenDays = 0;
    int64_t dayBefore = 0;
    int32_t countBefore = 0;
    static void VisitFields(auto& visit) {
        using Self = OlderVisits;
        visit("day", &Self::day), visit("count", &Self::count), visit("taken", &Self::takenDays);
        visit("dayBefore", &Self::dayBefore), visit("countBefore", &Self::countBefore);
    }
};
TEST_F(AttendanceTest, ReadsRecordsOfOlderVersions) {
    using Visits = OlderVisits;
    const int64_t id = Me().objectId, today = DayOf(now);
    // Bit n of the mask stands for day n of the month: 14, 13, 12 and 5. That fits a series of
    // three ending yesterday, 14 January, and a single visit ten days ago, on the 5th.
    Put(id, Shelf<Visits>{"attendance"}, 0, {today - 1, 3, 1 << 14 | 1 << 13 | 1 << 12 | 1 << 5, today - 10, 1});
    // Six gifts are taken, the last one today. The loop below therefore expects a refusal today,
    // the seventh gift tomorrow, and a refusal again once the calendar is full.
    Put(id, Shelf<Visits>{"eventattendance"}, 1, {today, 6});
    Put(id, Shelf<Visits>{"comeback"}, 0, {today, 6});
    EXPECT_EQ(Info().consecutiveCount, 3);
    EXPECT_EQ(TakeReward().code, OK);
    EXPECT_EQ(Info().consecutiveCount, 4);
    EXPECT_TRUE(Info().day5);
    for (const int code : {REWARD_RECEIVED, OK, REWARD_RECEIVED}) {
        EXPECT_EQ(Ask(AttendanceCommand::checkEventAttendance, 1).code, code);
        EXPECT_EQ(Ask(AttendanceCommand::comebackAttendanceTakeReward).code == OK, code == OK);
        now += day;
    }
}

}
