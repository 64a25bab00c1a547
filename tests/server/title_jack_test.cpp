/*
 * Tests the member race by moving the server clock `now` in whole days and asking for the race's
 * state after each move. The first test follows a player from the first day of a race through
 * points and reward to the next race. The second plays through two years of races and counts the
 * winners, to check that the results vary.
 */
#include "network/command/account.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;
using enum TitleJackEventStatus;

// Tests a complete member race, and the start of the next one.
TEST_F(ServerTest, RunsAWholeMemberRace) {
    SignIn();
    Ask(AccountCommand::changeProfileImage, 1, 0);
    FinishTutorial();
    const auto status = [&] { return Ask(TitleJackEventCommand::getStatus).result; };
    // The first loop leaves a race that is already running and the second waits for the next one,
    // so the test starts on a race's first day. The limit of 15 steps ends each loop even if the
    // status never changes.
    for (int days = 0; days < 15 && status() == IS_PERIOD; ++days) now += day;
    for (int days = 0; days < 15 && status() != IS_PERIOD; ++days) now += day;
    ASSERT_EQ(status(), IS_PERIOD);
    const auto isInTheNews = [&] {
        return std::ranges::count(Ask(PromotionCommand::getNewsData).result, "qv://titlejack", &News::uri) > 0;
    };
    EXPECT_TRUE(isInTheNews());

    const auto getPoints = [&] {
        const auto ranking = Ask(TitleJackEventCommand::getRank).result.ranking;
        const auto maren = std::ranges::find(ranking, 0, &TitleJackEventRankingEntity::ArtistID);
        return maren == ranking.end() ? 0 : maren->score;
    };
    const int16_t code = Ask(TitleJackEventCommand::getRank).result.code;
    for (const int16_t song : {1, 4}) {  // one of these songs counts for the member race
        const int64_t previousPoints = getPoints(),
                      session = Ask(GameCommand::stageStart, song, Difficult::EASY, -1).result;
        EXPECT_EQ(Ask(GameCommand::stageComplete, session, 90'000, 0, 0, 0, 300, 300, {}, 0, 0, {}, "[]").code, OK);
        // With code 1, song 1 must add 19 points and song 4 none. With another code it is the
        // other way round.
        EXPECT_EQ(getPoints() - previousPoints, song == (code == 1 ? 1 : 4) ? 19 : 0);
    }
    EXPECT_EQ(Ask(TitleJackEventCommand::receiveReward, code).code, TITLE_JACK_EVENT_NOT_RESULT_PERIOD);

    for (int days = 0; days < 15 && status() == IS_PERIOD; ++days) now += day;
    EXPECT_EQ(status(), RESULT_PERIOD);
    EXPECT_FALSE(isInTheNews());
    const auto countMessages = [&] { return Ask(PostBoxCommand::getMessageList).result.size(); };
    const size_t previousCount = countMessages();
    EXPECT_EQ(Ask(TitleJackEventCommand::receiveReward, code).code, OK);
    // The repeated request also gets OK, but both calls together may add just two messages. A
    // fresh request is then refused.
    EXPECT_EQ(Retry(TitleJackEventCommand::receiveReward, code).code, OK);
    EXPECT_EQ(countMessages(), previousCount + 2);
    EXPECT_EQ(Ask(TitleJackEventCommand::receiveReward, code).code, TITLE_JACK_EVENT_ARLEADY_REWARD);
    EXPECT_EQ(status(), RANKING_RESULT);
    me = {}, token.clear();
    SignIn();  // signs in as a new player
    EXPECT_EQ(status(), RANKING_RESULT);
    now += 5 * day;
    EXPECT_EQ(status(), IS_PERIOD);
    EXPECT_NE(Ask(TitleJackEventCommand::getRank).result.code, code);
}

TEST_F(ServerTest, LetsEveryMemberWinSomeRaces) {
    SignIn();
    const auto getRace = [&] { return Ask(TitleJackEventCommand::getRank).result; };
    for (int days = 0; days < 15 && getRace().status != IS_PERIOD; ++days) now += day;
    constexpr int races = 52;  // one every two weeks, for two years
    std::map<int16_t, int> wins;
    int changedLeaderCount = 0;  // races not won by the member who led on the first day
    for (int i = 0; i < races; ++i, now += 4 * day) {
        const TitleJackEventEntity startOfRace = getRace();
        now += 10 * day;
        const TitleJackEventEntity endOfRace = getRace();
        // A round moves the clock by 10 + 4 = 14 days. If that no longer fitted the race's cycle,
        // the two snapshots would belong to different races or phases, and the counts would mean
        // nothing.
        ASSERT_TRUE(startOfRace.status == IS_PERIOD && endOfRace.status == RESULT_PERIOD &&
                    startOfRace.code == endOfRace.code);
        ASSERT_FALSE(startOfRace.ranking.empty());
        const int16_t winner = endOfRace.ranking[0].ArtistID;
        ++wins[winner], changedLeaderCount += winner != startOfRace.ranking[0].ArtistID;
    }
    EXPECT_EQ(wins.size(), 9);
    // 52 / 4 = 13, so a member may win at most 13 races, and more than 13 races must end with a
    // new leader.
    for (auto [member, times] : wins) EXPECT_LE(times, races / 4) << "member " << member;
    EXPECT_GT(changedLeaderCount, races / 4) << "the winner must not be clear from the start";
}

}
