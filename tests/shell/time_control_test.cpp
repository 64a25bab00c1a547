/*
 * Tests the server-based clock with every source of time under control: a steady clock in seconds,
 * the device's wall clock in milliseconds and the server's replies. Requests are only recorded, so
 * a test decides when, in which order and with what each one is answered. After that it moves a
 * clock by hand and, where the time of the frame matters, calls Update.
 */
#include "shell/time_control.h"

#include "host/time/clock.h"
#include "native/platform_clock.h"

#include <gtest/gtest.h>

namespace velmorine {

struct TimeControlTest : testing::Test {
    TimeControlTest() {
        // The replacements read members of this object, so the destructor must put the real clocks
        // back before the object is gone.
        PlatformClock::now = [this] { return seconds; };
        host::Clock::wallTime = [this] { return deviceMs; };
        TimeControl::RequestServerTime = [this](bool, TimeControl::Reply reply) { replies.push_back(reply); };
        TimeControl::Update();
    }
    ~TimeControlTest() override {
        TimeControl::Close();
        TimeControl::RequestServerTime = {};
        PlatformClock::now = realClock, host::Clock::wallTime = realWallTime;
    }
    // Answers the newest request, then updates, so that the time of the current frame starts from
    // the given value.
    void Sync(int64_t ms) {
        TimeControl::Refresh({}, true);
        replies.back()(ms);
        TimeControl::Update();
    }
    // Saved by initializers, which run before the constructor's body replaces both clocks.
    const std::function<double()> realClock = PlatformClock::now;
    const std::function<int64_t()> realWallTime = host::Clock::wallTime;
    double seconds = 100;
    int64_t deviceMs = 1'600'000'000'000;
    std::vector<TimeControl::Reply> replies;
};

TEST_F(TimeControlTest, OnlyLatestResponseCounts) {
    std::string calls;
    TimeControl::Open([&](bool) { calls += "first "; });
    TimeControl::Refresh([&](bool isSucceed) { calls += isSucceed ? "second" : "failed"; }, false);
    // Until a reply arrives, the time is -1, DateTime::MinValue and day 0, so a time of 0 remains
    // a valid value.
    EXPECT_EQ(TimeControl::CurrentTimeMs(), -1);
    EXPECT_EQ(TimeControl::CurrentTime(), DateTime::MinValue);
    EXPECT_EQ(TimeControl::CurrentDay(), 0);
    // Open made request 0 and Refresh request 1. The newer one is answered first, and the late
    // reply of 5000 changes neither the time nor `calls`.
    replies[1](0);
    replies[0](5000);
    EXPECT_EQ(calls, "second");
    EXPECT_EQ(TimeControl::CurrentTimeMs(), 0);
    // Zero is midnight UTC, shown as 9:00 in Korean time.
    EXPECT_EQ(TimeControl::CurrentTime(), DateTime(1970, 1, 1, 9));
    EXPECT_EQ(TimeControl::CurrentDayOfMonth(), 1);

    calls.clear();
    // A missing time and one too large to represent both count as failures and leave the clock
    // unsynced, although it was synced before.
    for (auto invalidTime : {std::optional<int64_t>(), std::optional<int64_t>(INT64_MAX)}) {
        TimeControl::Refresh([&](bool isSucceed) { calls += isSucceed ? "second" : "failed "; }, false);
        replies.back()(invalidTime);
        EXPECT_FALSE(TimeControl::IsSynced());
    }
    EXPECT_EQ(calls, "failed failed ");

    TimeControl::Refresh([&](bool) { calls += "too late"; }, false);
    // Closing drops the pending request, so its reply neither runs the callback nor syncs the
    // clock.
    TimeControl::Close();
    replies.back()(5000);
    EXPECT_EQ(calls, "failed failed ");
    EXPECT_FALSE(TimeControl::IsSynced());
}

TEST_F(TimeControlTest, IsConstantWithinFrameAndIgnoresDeviceClock) {
    Sync(1'700'000'000'000);
    EXPECT_EQ(TimeControl::CurrentTimeMs(), 1'700'000'000'000);
    // Moves only the steady clock. The frame's time waits for Update, while RealTimeMs follows at
    // once.
    seconds += 2;
    EXPECT_EQ(TimeControl::CurrentTimeMs(), 1'700'000'000'000);
    EXPECT_EQ(TimeControl::RealTimeMs(), 1'700'000'002'000);
    TimeControl::Update();
    EXPECT_EQ(TimeControl::CurrentTimeMs(), 1'700'000'002'000);

    deviceMs += 2000;
    // The device clock is far from the server's, but both have advanced by 2 seconds since the
    // sync, so the two times agree.
    EXPECT_EQ(TimeControl::RealTime(), TimeControl::RealTimeBySystem());
    // Setting the device clock a minute ahead shifts only the time derived from it.
    deviceMs += 60'000;
    EXPECT_EQ(TimeControl::RealTimeBySystem() - TimeControl::RealTime(), std::chrono::minutes(1));
}

TEST_F(TimeControlTest, DayChangesAtMidnightInKorea) {
    // This is 23:59:59.999 in Korea, so one more millisecond begins a new day there, though not in
    // UTC.
    Sync(1'699'973'999'999);  // 14:59:59.999 UTC
    const int64_t day = TimeControl::CurrentDay();
    seconds += 0.001;
    TimeControl::Update();
    EXPECT_EQ(TimeControl::CurrentDay(), day + 1);
}

}
