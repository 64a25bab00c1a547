#include "network/command/attendance.h"

#include "server_test.h"

namespace velmorine::server {

using namespace ResponseCode;

// It is 17:00 on 15 January 2027 in Seoul and Tokyo.
struct AttendanceTest : ServerTest {
    AttendanceTest() { SignIn(); }
    Reply<std::vector<RecentProvide>> Take() { return Ask(AttendanceCommand::checkAttendance); }
    AttendanceInfo Info() { return Ask(AttendanceCommand::getAttendanceInfo).result; }
    int64_t Wealth() {  // of all that calendars give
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

TEST_F(AttendanceTest, ADayIsGivenOnceAlsoIfItsAnswerWasLost) {
    EXPECT_FALSE(Info().day15);
    const int64_t before = Wealth();
    const auto first = Take();
    ASSERT_EQ(first.code, OK);
    EXPECT_EQ(AskAgain(AttendanceCommand::checkAttendance).json->dump(), first.json->dump());
    EXPECT_EQ(Take().code, ATTENDANCE_HAD_REWARD);
    EXPECT_GT(Sum(first.result), 0);
    EXPECT_EQ(Wealth(), before + Sum(first.result));
    EXPECT_TRUE(Info().day15);
    EXPECT_EQ(Info().consecutiveCount, 1);
}

TEST_F(AttendanceTest, DaysChangeAtMidnightAndOnlyGoBackByMoreThanOne) {
    Take();
    now += 7 * hour - 1000;
    EXPECT_EQ(Take().code, ATTENDANCE_HAD_REWARD);
    now += 1000;
    EXPECT_EQ(Take().code, OK);
    now -= day;
    EXPECT_EQ(Take().code, ATTENDANCE_HAD_REWARD) << "the clock was set back a little";
    EXPECT_TRUE(Info().day15) << "so the game does not offer it";
    now -= 4 * day;
    EXPECT_FALSE(Info().day11) << "it had been ahead";
    EXPECT_EQ(Take().code, OK);
    now += 4 * day;
    EXPECT_FALSE(Info().day15) << "what was taken ahead is to be had when its day comes";
}

TEST_F(AttendanceTest, DaysInARowBringMoreUntilOneIsMissed) {
    constexpr auto more = "attendanceConsecutiveReward";
    for (const int extra : {0, 0, 1, 0}) {
        EXPECT_EQ(CountOf(Take().result, more), extra);
        now += day;
    }
    now += day;
    EXPECT_EQ(Info().consecutiveCount, 0);
    Take();
    EXPECT_EQ(Info().consecutiveCount, 1);
    now += 12 * day;  // 1 February
    const AttendanceInfo next = Info();
    for (const bool isTaken : next.GetTakeRewardArray()) EXPECT_FALSE(isTaken);
}

TEST_F(AttendanceTest, EveryDayOfTheYearsToComeHasAGift) {
    for (int i = 0; i < 366; ++i, now += day) ASSERT_GT(Sum(Take().result), 0) << i;
}

TEST_F(AttendanceTest, AnEventGivesEachOfItsDaysOnce) {
    const auto list = [&] { return Ask(AttendanceCommand::getEventAttendanceList).result; };
    const auto take = [&](int event) { return Ask(AttendanceCommand::checkEventAttendance, event); };
    now += 3 * day;
    ASSERT_EQ(list().size(), 1) << "one for everybody; those of a season are over";
    const int event = list()[0].attendanceCode;
    for (int i = 1; i <= 7; ++i, now += 2 * day) {
        EXPECT_EQ(list().at(0).attendanceCount, i - 1);
        const auto taken = take(event);
        EXPECT_GE(CountOf(taken.result, fmt::format("attendanceEventReward_{}_{}", event, i)), 1);
        EXPECT_EQ(take(event).code, REWARD_RECEIVED);
        EXPECT_TRUE(list().at(0).provided);
        EXPECT_EQ(list().at(0).attendanceCount, i - 1);
    }
    EXPECT_TRUE(list().empty());
    EXPECT_EQ(take(event).code, REWARD_RECEIVED);
    EXPECT_EQ(take(2).code, DATE_MISMATCH);
    EXPECT_EQ(take(event + 65536).code, DATE_MISMATCH);
}

TEST_F(AttendanceTest, ANewPlayerHasACalendarOfHisOwnBeforeThoseOfTheSeason) {
    now += 170 * day;  // in July
    me = {}, SignIn();
    const auto count = [this] { return Ask(AttendanceCommand::getEventAttendanceList).result.size(); };
    for (const size_t calendars : {0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 2}) {
        EXPECT_EQ(count(), calendars);
        now += day;
    }
}

TEST_F(AttendanceTest, WhoWasAwayForLongFindsAGiftOnEachOfSevenDays) {
    const auto signIn = [&] {
        return Ask(AccountCommand::login, me.provider, me.userID, me.localPassword, Device::ANDROID, false, "").told();
    };
    const auto take = [&] { return Ask(AttendanceCommand::comebackAttendanceTakeReward); };
    constexpr auto push = "comebackAttendanceAvailable";
    now += 13 * day;
    EXPECT_EQ(signIn().find(push), std::string::npos);
    EXPECT_EQ(take().code, ATTENDANCE_HAD_REWARD);
    now += 14 * day;
    EXPECT_NE(signIn().find(push), std::string::npos);
    for (int i = 0; i < 7; ++i, now += 3 * day) {
        signIn();
        const int64_t before = Wealth();
        const auto taken = take();
        EXPECT_NE(taken.told().find(push), std::string::npos);
        EXPECT_GT(Sum(taken.result), 0);
        EXPECT_EQ(Wealth(), before + Sum(taken.result)) << i;
        EXPECT_EQ(take().code, ATTENDANCE_HAD_REWARD);
    }
    EXPECT_EQ(signIn().find(push), std::string::npos);
}

}
