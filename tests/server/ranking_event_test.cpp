/*
 * Plays songs during a ranking event and checks how scores add up, how rankings are listed and how
 * prizes reach the player. The fixture signs in and moves the clock to a day on which an event is
 * open. Two of the tests then set the clock past the event's end, where the reward can be
 * requested or, once the next event has begun, arrives as a message.
 */
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

class RankingEventTest : public ServerTest {
protected:
    RankingEventTest() {
        SignIn();
        FinishTutorial();
        // The limit of 14 days keeps the constructor from looping forever if no event opens.
        for (int days = 0; days < 14 && !Info().isEvent; ++days) now += day;
    }
    static constexpr int64_t day = 24 * 60 * 60 * 1000;

    RankingEventRankingInfo Info() { return Ask(RankingEventCommand::getRankingInfo).result; }
    void Play(int16_t songCode, int score, Difficult difficulty = Difficult::EASY) {
        const int64_t session = Ask(GameCommand::stageStart, songCode, difficulty, -1).result;
        EXPECT_EQ(Ask(GameCommand::stageComplete, session, score, 0, 0, 0, 300, 300, {}, 0, 0, {}, "[]").code, OK);
    }
    size_t CountPrizes() {
        // Counts what lies in the mailbox without taking it, so that counts from before and after
        // a request can be compared.
        return size_t(
            std::ranges::count(Ask(PostBoxCommand::getMessageList).result, "Locale@70210060", &Message::subject));
    }
};

TEST_F(RankingEventTest, AddsUpTheBestScoresOfAllSongs) {
    EXPECT_EQ(Info().rankList.at(0).rank, -1);
    // The best score is neither the first nor the last: 90,000 + 40,000 gives 130,000, whereas
    // keeping the first score would give 90,000 in total and keeping the latest 110,000.
    for (const int score : {50'000, 90'000, 70'000}) Play(1, score);
    Play(2, 40'000);
    const auto info = Info();
    EXPECT_EQ(info.rankList.at(0).totalScore, 130'000);
    EXPECT_EQ(info.rankList.at(1).rank, -1) << "no scores at this difficulty";
    for (const auto& page : {Ask(RankingEventCommand::getTop100Rank, Difficult::EASY),
                             Ask(RankingEventCommand::getNearRank, Difficult::EASY)}) {
        const auto& rows = page.result.ranking;
        EXPECT_TRUE(std::ranges::is_sorted(rows, std::greater(), &RankingEventRankingList::totalScore));
        const auto ownRow = std::ranges::find(rows, 130'000, &RankingEventRankingList::totalScore);
        ASSERT_NE(ownRow, rows.end());
        EXPECT_EQ(ownRow->rank, info.rankList.at(0).rank);
    }
    EXPECT_EQ(Ask(RankingEventCommand::getReward, Difficult::EASY).code, NOT_REWARD_TIMING);
}

TEST_F(RankingEventTest, RewardsPlayersOnceAndThenRestarts) {
    Play(1, 90'000);
    const int code = Info().rankingEventCode;
    const int64_t end = Info().endAt;
    now = end + 1;
    Play(1, 99'000);  // this song is played too late to count
    const auto finishedSeason = Info();
    EXPECT_FALSE(finishedSeason.isEvent);
    EXPECT_EQ(finishedSeason.rankList.at(0).totalScore, 90'000);
    const size_t previousCount = CountPrizes();
    const auto reward = Ask(RankingEventCommand::getReward, Difficult::EASY);
    EXPECT_EQ(reward.result.rank, finishedSeason.rankList.at(0).rank);
    EXPECT_GT(CountPrizes(), previousCount);
    EXPECT_EQ(Ask(RankingEventCommand::getReward, Difficult::EASY).code, RANKING_EVENT_REWARD_ACQUIRED);
    EXPECT_EQ(Ask(RankingEventCommand::getReward, Difficult::HARD).code, RANKING_EVENT_MY_INFO_NONE);
    // The same request still returned the finished event before its reward was collected.
    EXPECT_EQ(Ask(RankingEventCommand::getRankingInfo).code, RANKING_EVENT_NO_OPEN);

    now = end + 5 * day;
    EXPECT_TRUE(Info().isEvent);
    EXPECT_NE(Info().rankingEventCode, code);
    EXPECT_EQ(Info().rankList.at(0).rank, -1);
}

// The rewards must arrive whether the player first loads the messages or plays a song.
TEST_F(RankingEventTest, SendsUncollectedRewardsAsMessages) {
    for (const bool playsSongFirst : {false, true}) {
        while (!Info().isEvent) now += day;
        Play(1, 90'000);
        now = Info().endAt + 5 * day;  // the next season has begun
        if (playsSongFirst) Play(1, 50'000);
        // A song played first may already have brought the messages, and counting them here would
        // hide that. Zero works as a baseline because the clock moved on 31 days at the end of the
        // first pass, which let the earlier messages expire.
        const size_t previousCount = playsSongFirst ? 0 : CountPrizes();
        Ask(PostBoxCommand::pullNoticeMessage);
        const size_t newCount = CountPrizes();
        EXPECT_GT(newCount, previousCount);
        Ask(PostBoxCommand::pullNoticeMessage);
        EXPECT_EQ(CountPrizes(), newCount) << "only once";
        now += 31 * day;  // until the messages have expired
    }
}

}
