/*
 * Plays server answers for schedules, achievements, beginner missions and advancement against
 * small tables of master data, and compares the resulting display lists as short texts. A test
 * loads its table with Sell, sets an answer, and runs the request through ValueOf; after that,
 * shares reported to MissionControl move the progress locally. Claiming a reward sends another
 * request, which changes the entry and hands the reward to ProvideControl. All of these controls
 * are static, so the fixture has to close them after each test.
 */
#include "foundation/time/time_extension.h"
#include "network/game_server.h"
#include "state/profile/achievement_control.h"
#include "state/profile/advancement_control.h"
#include "state/profile/beginner_mission_control.h"
#include "state/profile/mission_control.h"
#include "state/profile/schedule_control.h"
#include "state/register.h"
#include "state/rewards/provide_control.h"
#include "state/store/store_test.h"

namespace velmorine {

// Each test sets the progress that the server returns. Mission 1 counts cleared songs, mission 2 counts shares, and
// mission 3 counts songs cleared on HARD.
struct ProgressTest : GameServerTest {
    // StoreTest is a fixture of its own, so it needs an empty TestBody before it can be a member.
    // As a member it is constructed before the constructor body below runs, and destroyed after
    // the destructor body.
    struct Device : StoreTest {
        void TestBody() override {}
    } device;

    ProgressTest() {
        RegisterProfileState();
        Device::Sell<MissionDataWrapper>(
            R"([{"code":1,"type":0},{"code":2,"type":25},{"code":3,"type":0,"conditionScript":"{\"level\":2}"}])");
        ProvideControl::Open();
    }
    ~ProgressTest() override {
        ScheduleControl::Close(), AchievementControl::Close(), BeginnerMissionControl::Close();
        AdvancementControl::Close(), ProvideControl::Close(), MissionDataWrapper::Close();
        ScheduleDataWrapper::Close(), AchievementDataWrapper::Close(), BeginnerMissionDataWrapper::Close();
        UserLevelDataWrapper::Close();
    }
    // Picks the overload below by element type. Each item is followed by a space, so expected
    // texts end with one and an empty list gives an empty text.
    template <class T> static std::string Describe(const std::vector<T>& list) {
        std::string text;
        for (auto& item : list) text += Describe(item) + " ";
        return text;
    }
    static std::string Describe(const Schedule* item) {
        return fmt::format("{}:{}:{}", item->ObjectId, int(item->Status), item->Value);
    }
    static std::string Describe(const Achievement* item) { return fmt::format("{}:{}", item->Code(), item->Value); }
    static std::string Describe(const BeginnerMission* item) {
        return fmt::format("{}:{}", item->Code, int(item->Status));
    }
    static std::string Describe(const Advancement& item) { return fmt::format("{}:{}", item.Index, item.Value); }
};

// A bare reward list. Beginner missions and advancement receive it as the whole result, while
// schedules and achievements wrap it in "reward".
constexpr auto points = R"([{"item":4,"quantity":50}])";

TEST_F(ProgressTest, DailyScheduleEndsAtTwo) {
    Device::Sell<ScheduleDataWrapper>(R"([{"code":1,"orderIndex":1,"conditionCode":1,"value":2},
        {"code":2,"orderIndex":2,"conditionCode":2,"value":3},{"code":3,"orderIndex":0,"conditionCode":1,"value":9}])");
    // Code 9 has no row in the table and code 2 occurs twice, yet all five entries are kept,
    // because they are told apart by progressId.
    const auto schedules = R"([{"code":1,"progressId":11,"status":3,"progress":2},{"code":2,"progressId":12,"status":1},
        {"code":3,"progressId":13,"status":1,"progress":4},{"code":2,"progressId":14,"status":4},
        {"code":9,"progressId":15,"status":1}])";
    // One second before two o'clock the schedule still ends on the same day. At two exactly, the
    // end is already that of the next day.
    Device::SetClock({2026, 3, 5, 1, 59, 59});
    Answer(1000, schedules);
    EXPECT_EQ(ValueOf(ScheduleControl::GetSchedule()), 1000);
    EXPECT_EQ(ScheduleControl::ExpiredTime, DateTime(2026, 3, 5, 2));
    // Status 4 comes first and status 3 last. Between them, entries with status 1 follow
    // orderIndex: 13 has 0 and 12 has 2.
    EXPECT_EQ(Describe(ScheduleControl::DisplayList), "14:4:0 15:1:0 13:1:4 12:1:0 11:3:2 ");
    Device::SetClock({2026, 3, 5, 2});
    Answer(1000, schedules);
    ValueOf(ScheduleControl::GetSchedule());
    EXPECT_EQ(ScheduleControl::ExpiredTime, DateTime(2026, 3, 6, 2));

    ScheduleControl::CheckNewMark();
    EXPECT_TRUE(ScheduleControl::IsNewMark()) << "a new day";
    // The mark depends on the stored end time: once it equals the current one, the day no longer
    // counts as new.
    ScheduleControl::SetLastExpiredTime(ScheduleControl::ExpiredTime);
    ScheduleControl::CheckNewMark();
    EXPECT_FALSE(ScheduleControl::IsNewMark());
    // Entry 12 needs three shares, so five of them stop at 3 and turn its status to 2. Entry 14
    // has the same code but status 4, and stays at 0.
    for (int i = 0; i < 5; ++i) MissionControl::SNSSharing();
    EXPECT_TRUE(ScheduleControl::IsNewMark()) << "a reward is available";
    ScheduleControl::UpdateDisplayList();
    EXPECT_EQ(Describe(ScheduleControl::DisplayList), "12:2:3 14:4:0 15:1:0 13:1:4 11:3:2 ");

    Answer(ResponseCode::NOT_EXISTS_SCHEDULE);
    // The refused claim leaves entry 12 in first place, so the next claim can use index 0 again.
    EXPECT_EQ(ValueOf(ScheduleControl::GetReward(*ScheduleControl::DisplayList[0])), ResponseCode::NOT_EXISTS_SCHEDULE);
    Answer(1000, fmt::format(R"({{"reward":{}}})", points));
    EXPECT_EQ(ValueOf(ScheduleControl::GetReward(*ScheduleControl::DisplayList[0])), 1000);
    // The claim sorts the list by itself: 12 now has status 3 and moves behind 11.
    EXPECT_EQ(Describe(ScheduleControl::DisplayList), "14:4:0 15:1:0 13:1:4 11:3:2 12:3:3 ");
    EXPECT_EQ(Describe(ScheduleControl::CompleteList), "11:3:2 12:3:3 ");
    EXPECT_EQ(ProvideControl::GetData("all")->GetAmount(ItemCategory::FreeRhythmPoint).quantity, 50);
}

TEST_F(ProgressTest, AchievementKeepsProgressForNextStep) {
    Device::Sell<AchievementDataWrapper>(R"([{"code":1,"orderIndex":3,"conditionCode":2,"value":10},
        {"code":2,"orderIndex":3,"conditionCode":2,"value":30},{"code":5,"orderIndex":1,"conditionCode":2,"value":5},
        {"code":6,"orderIndex":2,"conditionCode":1,"value":1,"startAt":1,"endAt":2}])");
    // Achievement 77 has no row and is dropped. Achievement 6 ended long ago but stays in the
    // list, behind the others because it is complete.
    Answer(1000, R"([{"achievementCode":1,"value":9},{"achievementCode":77,"value":9},
        {"achievementCode":5,"value":4,"isLast":true},{"achievementCode":6,"value":1,"isLast":true,"isComplete":true}])");
    ValueOf(AchievementControl::GetAchievements());
    EXPECT_EQ(Describe(AchievementControl::DisplayList), "5:4 1:9 6:1 ");
    EXPECT_TRUE(AchievementControl::IsUpdateDisplayList()) << "one achievement has ended";
    EXPECT_EQ(Device::Codes(AchievementDataWrapper::DisplayList()), "5 6 1 2 ") << "all existing achievements";
    // Achievement 5 is the last step and stops at its value, 5. Achievement 1 goes from 9 to 12,
    // past its value of 10, so that the surplus counts for the next step.
    for (int i = 0; i < 3; ++i) MissionControl::SNSSharing();
    AchievementControl::UpdateDisplayList();
    EXPECT_EQ(Describe(AchievementControl::DisplayList), "5:5 1:12 6:1 ");
    EXPECT_TRUE(AchievementControl::IsNewMark());

    // The answer names the next step, so achievement 2 takes the place of 1 and starts with 12 of
    // 30.
    Answer(1000, fmt::format(R"({{"achievementCode":2,"value":12,"reward":{}}})", points));
    EXPECT_EQ(ValueOf(AchievementControl::GetReward(*AchievementControl::DisplayList[1])), 1000);
    EXPECT_EQ(Describe(AchievementControl::DisplayList), "5:5 2:12 6:1 ");
    EXPECT_TRUE(ProvideControl::GetData("all"));
}

TEST_F(ProgressTest, BeginnerMissionsWithRewardsComeFirst) {
    Device::Sell<BeginnerMissionDataWrapper>(R"([{"code":1,"orderIndex":1,"conditionCode":1,"value":1},
        {"code":2,"orderIndex":2,"conditionCode":1,"value":3},{"code":3,"orderIndex":1,"conditionCode":1,"value":1}])");
    // Status 2 sorts first, then 1, then 3, whatever the orderIndex. Missions 3 and 1 share
    // orderIndex 1, which matters once both have status 3.
    Answer(1000, R"([{"code":3,"status":2},{"code":1,"status":3},{"code":2,"status":1}])");
    ValueOf(BeginnerMissionControl::GetBeginnerMissions());
    EXPECT_EQ(Describe(BeginnerMissionControl::DisplayList), "3:2 2:1 1:3 ");
    Answer(1000, points);
    EXPECT_EQ(ValueOf(BeginnerMissionControl::GetReward(*BeginnerMissionControl::DisplayList[0])), 1000);
    EXPECT_EQ(Describe(BeginnerMissionControl::DisplayList), "2:1 3:3 1:3 ") << "equal ones stay in the server's order";
}

TEST_F(ProgressTest, AdvancementClearsItsMissions) {
    Device::Sell<UserLevelDataWrapper>(
        R"([{"code":1,"exp":100,"mission1":2,"missionValue1":10},{"code":2,"expAccrue":100}])");
    UserControl::Level.Set(1), UserControl::CanAdvancement.Set(true);
    // Entry 0 belongs to mission1, which needs ten shares: 8 from the server and 5 local ones
    // would be 13, but the value stops at 10. The list is sorted by index, not in the server's
    // order.
    Answer(1000, R"([{"num":1},{"num":0,"count":8}])");
    ValueOf(AdvancementControl::GetAdvancement());
    for (int i = 0; i < 5; ++i) MissionControl::SNSSharing();
    EXPECT_EQ(Describe(AdvancementControl::DisplayList), "0:10 1:0 ");
    // This is a copy, but its IsAnimation still turns false after the advancement, so the answer
    // comes from state outside the list entry.
    const Advancement mission = AdvancementControl::DisplayList[0];
    EXPECT_TRUE(mission.IsCompleted && mission.IsAnimation());
    Answer(1000, points);
    EXPECT_EQ(ValueOf(AdvancementControl::Advancement()), 1000);
    EXPECT_FALSE(AdvancementControl::IsOpened || UserControl::CanAdvancement() || mission.IsAnimation());
}

TEST_F(ProgressTest, NewPlayerSeesNoMissionsOfPreviousOne) {
    const auto signIn = [](int64_t id) {
        network::Player player;
        player.objectId = id;
        UserControl::Open(player);
    };
    signIn(8);
    Answer(1000, R"([{"code":1,"progressId":11,"status":1}])");
    ValueOf(ScheduleControl::GetSchedule());
    // Signing in again with the same id keeps the loaded schedule. Only the different id below
    // discards it.
    signIn(8);
    EXPECT_EQ(ScheduleControl::DisplayList.size(), 1);
    signIn(9);
    EXPECT_FALSE(ScheduleControl::IsOpened || ScheduleControl::DisplayList.size());
}

}
