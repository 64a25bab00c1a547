/*
 * Covers the goals that players work towards: daily missions, beginner missions, achievements and
 * the advancement needed after level 10. The tests play songs, ask for the progress, take the
 * reward and then check that a second attempt is refused. Playing goes through `Play`, which
 * refills the headphones, so tests can repeat it freely. Daily missions and season achievements
 * also depend on the clock `now`, while the advancement test writes levels and counts directly to
 * reach its limits quickly.
 */
#include "network/command/attendance.h"
#include "network/command/game.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "records/asset/stores.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

struct MissionsTest : ServerTest {
    MissionsTest() {
        SignIn();
        FinishTutorial();
    }
    // Plays a song with three stars. Refills the headphones first, so that there are always enough.
    Reply<ProvideWithExtraExp> Play(int16_t song = 1, Difficult difficulty = Difficult::EASY) {
        ChangeMe([](network::Player& player) { player.freeHeadphone = 20; });
        const auto session = Ask(GameCommand::stageStart, song, difficulty, -1);
        // The session from `stageStart` links both requests. The reply is returned whole, because
        // one test reads the pushes that come with it.
        return Ask(GameCommand::stageComplete, session.result, 5000, 0, 0, 0, 50, 50, {}, 0, 0, {}, "[]");
    }
    // Looks up the achievement in a fresh list from the server. A code that isn't listed gives a
    // default entity, not a failure.
    AchievementEntity Achievement(int64_t code) {
        const auto achievements = Ask(MyRoomCommand::getAchievements).result;
        const auto found = std::ranges::find(achievements, code, &AchievementEntity::achievementCode);
        return found == achievements.end() ? AchievementEntity() : *found;
    }
};

TEST_F(MissionsTest, GivesNewMissionsEveryDayAndRewardsThemOnce) {
    // The division cuts the time to midnight UTC, 1,799,971,200,000, and eight hours are added.
    // Seoul is nine hours ahead of UTC. A fixed time of day is needed because the test crosses the
    // hour when missions change.
    now = 1'800'000'000'000 / 86'400'000 * 86'400'000 + 8 * 3'600'000;  // 17:00 in Seoul
    const auto missions = Ask(ScheduleCommand::getScheduleData).result;
    ASSERT_EQ(missions.size(), 4) << "three missions, and one that must be unlocked";
    // The status is 4 for the locked mission, 1 once it is opened, and 2 when a reward can be
    // taken.
    EXPECT_EQ(missions.back().status, 4);
    const auto songMission = Row<ScheduleData>("scheduledata", missions.front().code);
    // The song and level to play are read from the mission's own condition, so the test works
    // whichever mission the day brings.
    const auto missionCondition =
        nlohmann::json::parse(Row<MissionData>("missiondata", songMission.conditionCode).conditionScript);
    // Before the song is played, there is no reward to take.
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleReward, missions.front().progressId).code, NOT_EXISTS_SCHEDULE);
    Play(missionCondition["music"], Difficult(missionCondition["level"]));

    EXPECT_EQ(Ask(ScheduleCommand::getScheduleData).result.front().status, 2);
    const int points = Me().freeRhythmPoint;
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleReward, missions.front().progressId).code, OK);
    EXPECT_EQ(Me().freeRhythmPoint, points + songMission.quantity);
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleReward, missions.front().progressId).code, NOT_EXISTS_SCHEDULE);

    const int diamonds = Me().freeDiamond;
    // Unlocking the fourth mission costs five diamonds.
    EXPECT_EQ(Ask(ScheduleCommand::addScheduleOpen, missions.back().progressId, 0).result.back().status, 1);
    EXPECT_EQ(Me().freeDiamond, diamonds - 5);

    // 17:00 plus nine hours is 2:00, so this is the last millisecond of the same day.
    now += 9 * 3'600'000 - 1;  // just before 2:00, when the missions change
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleData).result.front().progressId, missions.front().progressId);
    now += 1;
    Play();
    const auto nextMissions = Ask(ScheduleCommand::getScheduleData).result;
    EXPECT_NE(nextMissions.front().code, missions.front().code);
    // Yesterday's mission can't be rewarded any more, although it was unlocked.
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleReward, missions.back().progressId).code, NOT_EXISTS_SCHEDULE);
    // Back at 17:00 of the first day, the old missions must return with their IDs instead of being
    // created anew.
    now -= 9 * 3'600'000;
    EXPECT_EQ(Ask(ScheduleCommand::getScheduleData).result.front().progressId, missions.front().progressId)
        << "when the clock is corrected, the day's missions continue";
}

TEST_F(MissionsTest, RewardsEachBeginnerMissionOnce) {
    const auto status = [this] { return Ask(BeginnerMissionCommand::getBeginnerMissionStatus).result; };
    const int missionCount = status().notCompletedMission;
    // The test needs a fresh player with no reward waiting, so that one play changes the counts by
    // exactly one.
    EXPECT_TRUE(missionCount > 10 && status().beforeRewardMission == 0);
    Play();
    EXPECT_EQ(status().beforeRewardMission, 1);
    EXPECT_EQ(Ask(BeginnerMissionCommand::takeBeginnerMissionReward, 1).code, OK);
    EXPECT_EQ(Ask(BeginnerMissionCommand::takeBeginnerMissionReward, 1).code, EXCEPT);
    // Mission 2 isn't complete yet, so it is refused just like the reward that was already taken.
    EXPECT_EQ(Ask(BeginnerMissionCommand::takeBeginnerMissionReward, 2).code, EXCEPT);
    EXPECT_TRUE(status().notCompletedMission == missionCount - 1 && status().beforeRewardMission == 0);
    const auto list = Ask(BeginnerMissionCommand::getBeginnerMissionList).result;
    EXPECT_EQ(list.back().currentValue, 1) << "the last mission counts the others";
}

TEST_F(MissionsTest, ContinuesAchievementsStepByStep) {
    // Codes of the first step of each achievement. The next step has the next code, so 102 follows
    // 101.
    constexpr int64_t songs = 101, spending = 211, season = 901;
    // Eleven songs complete the first step but not the second.
    for (int i = 0; i < 11; ++i) Play();
    EXPECT_EQ(Achievement(songs).value, 11);
    const auto nextStep = Ask(MyRoomCommand::rewardAchievement, songs).result;
    // The next step takes over the count of 11 instead of starting from zero.
    EXPECT_TRUE(nextStep.achievementCode == songs + 1 && nextStep.value == 11 && !nextStep.isComplete &&
                nextStep.reward.size() == 1);
    EXPECT_EQ(Ask(MyRoomCommand::rewardAchievement, songs).code, ARLEADY_REWARD_ACHIEVEMENT);
    EXPECT_EQ(Ask(MyRoomCommand::rewardAchievement, songs + 1).code, NOT_ENOUGH_ACHIEVEMENT_TARGET_VALUE);
    // A code that the player's achievements don't include asks the game to refresh its list.
    EXPECT_EQ(Ask(MyRoomCommand::rewardAchievement, 99).code, NEED_ACHIEVEMENT_REFRESH);

    ChangeMe([](network::Player& player) { player.freeDiamond = 100'000; });
    Ask(StoreCommand::buyHeadphone, 1);
    EXPECT_EQ(Achievement(spending).value, Row<HeadphoneStoreData>("headphonestoredata", 1).price)
        << "only the server counts spent diamonds";

    // These are the codes the game would have. The check succeeds as long as neither the codes nor
    // the progress have changed since the list was read.
    std::vector<int64_t> codes;
    for (auto& achievement : Ask(MyRoomCommand::getAchievements).result) codes.push_back(achievement.achievementCode);
    EXPECT_EQ(Ask(MyRoomCommand::checkAchievement, codes).code, OK);
    Ask(StoreCommand::buyHeadphone, 1);
    EXPECT_EQ(Ask(MyRoomCommand::checkAchievement, codes).code, NEED_ACHIEVEMENT_REFRESH) << "more diamonds were spent";
    // Refreshes first, so that the next refusal can only come from the wrong code and not from the
    // purchase.
    Ask(MyRoomCommand::getAchievements);
    // Puts the step that was already rewarded back into the list.
    codes.front() = songs;
    EXPECT_EQ(Ask(MyRoomCommand::checkAchievement, codes).code, NEED_ACHIEVEMENT_REFRESH);

    EXPECT_EQ(Achievement(season).value, 11);
    // The suffix `ll` is needed, because 28 days are 2,419,200,000 milliseconds, more than a
    // 32-bit int can hold. The season's count starts again, but the total for songs stays at 11.
    now += 28 * 86'400'000ll;
    EXPECT_EQ(Achievement(season).value, 0) << "a new season";
    EXPECT_EQ(Achievement(songs + 1).value, 11);
}

// A record with a single number, used to write progress for the advancement directly.
// `VisitFields` links the stored name to the member.
struct CountedProgress {
    int64_t value = 0;
    static void VisitFields(auto& visit) { visit("value", &CountedProgress::value); }
};

TEST_F(MissionsTest, RequiresAdvancementAfterTenLevels) {
    // One point below the limit of 1485 for level 10, so the next song reaches it.
    const auto setAlmostMaxExp = [](network::Player& player) { player.level = 10, player.exp = 1484; };
    ChangeMe(setAlmostMaxExp);
    // This song reaches the limit and sends the push. The second one adds no experience, but it is
    // the first to count towards the advancement.
    EXPECT_NE(Play().pushText().find("canUserLevelUp"), std::string::npos);
    Play();
    EXPECT_TRUE(Me().level == 10 && Me().exp == 1485 && Me().canPromotion);
    EXPECT_EQ(Ask(AccountCommand::getAdvancement).result.front().count, 1) << "counts from that moment";
    EXPECT_EQ(Ask(AccountCommand::advancement).code, EXCEPT);

    const auto account = Me().objectId;
    // Sets the progress of the three conditions, numbered 0 to 2, to 20, which is enough for the
    // advancement.
    for (int number = 0; number < 3; ++number) Put(account, Shelf<CountedProgress>{"advancement"}, number, {20});
    const auto reply = Ask(AccountCommand::advancement);
    EXPECT_EQ(reply.result.front().item, ItemCategory::FreeDiamond);
    EXPECT_NE(reply.pushText().find("userLevelUp[11,"), std::string::npos) << reply.pushText();
    // The player is now at level 11, so the advancement can't be repeated.
    EXPECT_EQ(Ask(AccountCommand::advancement).code, EXCEPT);
    Play();
    EXPECT_TRUE(Me().level == 11 && Me().exp > 1485 && !Me().canPromotion);

    // Back at level 10, one point below the limit, where paying must not be possible yet either.
    ChangeMe(setAlmostMaxExp);
    EXPECT_EQ(Ask(AccountCommand::immediatelyAdvancement).code, EXCEPT) << "not available yet";
    Play();
    const auto level = Row<UserLevelData>("userleveldata", 10);
    // Paid diamonds are set to 0, so that the free ones alone decide: one too few is refused, the
    // exact price is accepted.
    ChangeMe([&](network::Player& player) { player.diamond = 0, player.freeDiamond = level.missionPrice - 1; });
    EXPECT_EQ(Ask(AccountCommand::immediatelyAdvancement).code, NOT_ENOUGH_DIAMOND);
    ChangeMe([&](network::Player& player) { player.freeDiamond = level.missionPrice; });
    EXPECT_EQ(Ask(AccountCommand::immediatelyAdvancement).code, OK);
    // The whole price was spent, so the free diamonds are exactly what the advancement gave.
    EXPECT_TRUE(Me().level == 11 && Me().freeDiamond == level.quantity) << "only the reward is left";
}

}
