/*
 * Plays through marathon events against a test server by sending commands and moving the shared
 * clock `now`. The fixture signs a player in and sets the clock to a marathon's start; the tests
 * then earn points with songs, take rewards, trade tickets and jump past the end, the reward
 * deadline or the next start. Replies depend on `now` and on the signed-in account `me`, so the
 * order of clock changes, sign-ins and commands matters. Expected prices and quantities are read
 * from the asset tables.
 */
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "records/asset/events.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;
using Command = MarathonEventCommand;

// All tests start at the beginning of a marathon.
class MarathonTest : public ServerTest {
protected:
    // The player must be signed in before the clock can be set, because the marathon's times come
    // from the server through `Info()`.
    MarathonTest() {
        SignIn();
        FinishTutorial();
        // If this marathon is already over, use the next one.
        if (Info().endAt < now) now = Info().takeRewardLimitAt + day;
        // Asked again after a possible jump, so the start time belongs to the marathon that is now
        // current. If that marathon is already running, this moves the clock backwards.
        now = Info().startAt;
    }
    // In milliseconds, like `now`. The 64-bit type matters for sums such as 28 * day =
    // 2,419,200,000, which no longer fits into 32 bits.
    static constexpr int64_t day = 24 * 60 * 60 * 1000;

    MarathonEventInfoEntity Info() { return Ask(Command::getEventInfo).result; }
    MarathonEventStatusEntity Status() { return Ask(Command::getStatus).result; }
    // Plays song 1 from start to finish and returns the marathon part of the result, which is
    // empty when no marathon is running. The session from `stageStart` has to be passed on to
    // `stageComplete`.
    std::optional<MarathonEventParameters> Play(int score, Difficult difficulty = Difficult::EASY) {
        const int64_t session = Ask(GameCommand::stageStart, 1, difficulty, -1).result;
        const auto reply = Ask(GameCommand::stageComplete, session, score, 0, 0, 0, 300, 300, {}, 0, 0, {}, "[]");
        EXPECT_EQ(reply.code, OK);
        return reply.result.marathonEvent;
    }
    // Plays until the player has at least the given points, so the total can be higher. The limit
    // of 60 plays, one per hour, keeps the loop finite and moves the clock by 2.5 days at most.
    // Reaching that limit is not reported as a failure here.
    void EarnPoints(int points) {
        for (int plays = 0; plays < 60 && Status().totalPoints < points; ++plays) {
            now += 60 * 60 * 1000;  // gives the headphones time to recharge
            Play(90'000, Difficult::NORMAL);
        }
    }
    int TakeReward(int64_t reward) { return Ask(Command::exchangePointReward, reward).code; }
    int Trade(int64_t product, int count) { return Ask(Command::exchangeReward, product, count).code; }
    // Returns the attached items of the messages with the marathon's subject, in list order.
    // Notices are pulled before the list is read; messages with other subjects are ignored.
    std::vector<ItemCategory> Messages() {
        Ask(PostBoxCommand::pullNoticeMessage);
        std::vector<ItemCategory> items;
        for (const Message& message : Ask(PostBoxCommand::getMessageList).result)
            if (message.subject == "Locale@70210020") items.push_back(*message.provideItem);
        return items;
    }
};

TEST_F(MarathonTest, GivesPointsForSongsAndEachRewardOnce) {
    // Codes are built from the event code: marathon 1 has the rewards 101, 102 and so on, marathon
    // 2 starts at 201.
    const int64_t firstReward = Info().eventCode * 100 + 1;  // the reward for 100 points: five tickets
    EXPECT_EQ(Info().rank, std::nullopt);
    // The three plays run from left to right, so `hardResult` comes last and its `totalPoints`
    // must include the other two.
    const auto easyResult = Play(10'000), betterResult = Play(90'000), hardResult = Play(90'000, Difficult::HARD);
    // Stops the test here if a result is empty, because the lines below dereference all three.
    ASSERT_TRUE(easyResult && betterResult && hardResult);
    EXPECT_GT(betterResult->scorePoints, easyResult->scorePoints);
    EXPECT_GT(hardResult->difficultyBonus, easyResult->difficultyBonus);
    int sum = 0;
    for (auto& play : {easyResult, betterResult, hardResult}) sum += play->difficultyBonus + play->scorePoints;
    EXPECT_EQ(hardResult->totalPoints, sum);
    EXPECT_EQ(Status().totalPoints, sum);
    EXPECT_GT(Status().rank, 0);

    // 1 while a reward is waiting. It drops to 0 below once the first reward is taken, so the
    // three plays must earn enough for that reward but not for the next one.
    EXPECT_EQ(Ask(Command::anythingNew).result, 1);
    EXPECT_EQ(TakeReward(firstReward + 5), REWARD_NOT_ELIGIBLE) << "too few points";
    EXPECT_EQ(TakeReward(firstReward), OK);
    EXPECT_EQ(TakeReward(firstReward), REWARD_NOT_ELIGIBLE) << "already taken";
    EXPECT_EQ(TakeReward(firstReward == 101 ? 201 : 101), REWARD_NOT_ELIGIBLE) << "belongs to the other marathon";
    EXPECT_EQ(Status().itemQuantity, 5);
    EXPECT_EQ(Ask(Command::anythingNew).result, 0);
    const auto rewards = Ask(Command::getPointReward).result;
    // Reading the list must show exactly the one reward taken above as complete.
    EXPECT_EQ(std::ranges::count(rewards, true, &MarathonPointRewardEntity::isComplete), 1);
}

TEST_F(MarathonTest, LimitsTicketTrades) {
    // In marathon 1 these are the products 107 and 108.
    const int64_t event = Info().eventCode * 100, headphones = event + 7, rhythmPoints = event + 8;
    const auto row = [this](int64_t code) { return Row<MarathonEventExchangeData>("marathoneventexchangedata", code); };
    const int price = row(headphones).cost, maxTrades = row(headphones).buyCount;
    // One ticket too few, which tests the exact edge of the price.
    ChangeMe([&](network::Player& player) { player.marathonEventTicket = price - 1; });
    EXPECT_EQ(Trade(headphones, 1), NOT_ENOUGH_MARATHON_ITEMS);
    ChangeMe([&](network::Player& player) { player.marathonEventTicket = 10'000; });
    // With plenty of tickets, the count itself must be refused: zero, negative, or one above the
    // limit. INT32_MAX also covers overflow, since multiplying it by a cost of 2 or more doesn't
    // fit into 32 bits.
    for (const int count : {0, -1, maxTrades + 1, INT32_MAX}) EXPECT_NE(Trade(headphones, count), OK) << count;
    EXPECT_EQ(Status().itemQuantity, 10'000);
    const network::Player playerBefore = Me();
    EXPECT_EQ(Trade(headphones, 1), OK);
    EXPECT_EQ(Trade(rhythmPoints, 2), OK);
    // Repeating the request must report success again without a second trade. The checks below
    // therefore still expect two units of rhythm points, not four.
    EXPECT_EQ(Retry(Command::exchangeReward, rhythmPoints, 2).code, OK) << "the response was lost";
    EXPECT_EQ(Me().freeHeadphone, playerBefore.freeHeadphone + row(headphones).quantity);
    EXPECT_EQ(Me().freeRhythmPoint, playerBefore.freeRhythmPoint + 2 * row(rhythmPoints).quantity);
    EXPECT_EQ(Status().itemQuantity, 10'000 - price - 2 * row(rhythmPoints).cost);
    const auto offers = Ask(Command::getExchangeableItems).result;
    // In an offer, `buyCount` is what the player can still buy: the table's limit minus the one
    // trade above.
    EXPECT_EQ(std::ranges::find(offers, int16_t(headphones), &MarathonExchangeEntity::code)->buyCount, maxTrades - 1);
}

TEST_F(MarathonTest, RewardsTheFinalRankOnceAndThenRestarts) {
    // Kept as a copy, because `Info()` describes a different marathon once the clock has moved on
    // far enough.
    const auto info = Info();
    EarnPoints(3000);
    EXPECT_EQ(Ask(Command::getRankingReward).code, NOT_MARATHON_EVENT_PERIOD) << "the marathon is still running";
    // One millisecond after the end, songs no longer give marathon points, but the rank can be
    // read.
    now = info.endAt + 1;
    EXPECT_EQ(Play(90'000), std::nullopt);
    const int rank = *Info().rank;
    EXPECT_GT(rank, 1);
    now += day;
    EXPECT_EQ(Info().rank, rank) << "ranks are final after the end";
    // Reads the list without pulling notices, so a rise in the count comes from the ranking reward
    // itself.
    const auto countMessages = [&] { return Ask(PostBoxCommand::getMessageList).result.size(); };
    const size_t previousCount = countMessages();
    EXPECT_FALSE(Info().rankingRewardTaken);
    EXPECT_EQ(Ask(Command::getRankingReward).code, OK);
    const size_t newCount = countMessages();
    EXPECT_GT(newCount, previousCount);
    EXPECT_TRUE(Info().rankingRewardTaken);
    EXPECT_EQ(Ask(Command::getRankingReward).code, MARATHONEVENT_ALREADY_TAKEN_REWARD);
    EXPECT_EQ(countMessages(), newCount);
    EXPECT_EQ(TakeReward(info.eventCode * 100 + 1), OK) << "rewards for points can still be taken";

    // One millisecond past the deadline, even the status is refused.
    now = info.takeRewardLimitAt + 1;
    EXPECT_EQ(Ask(Command::getStatus).code, NOT_MARATHON_EVENT_PERIOD);
    // Two marathons take turns, each starting 14 days after the other, so the first one returns
    // after 28 days.
    now = info.startAt + 14 * day;
    EXPECT_EQ(SignIn().marathonEventTicket, 0) << "tickets are only valid in their marathon";
    EXPECT_NE(Info().eventCode, info.eventCode);
    now = info.startAt + 28 * day;  // by now, the same marathon has started again
    EXPECT_EQ(Info().eventCode, info.eventCode);
    // The event code is the same as in the first round, so progress found by that code alone would
    // wrongly show up again here.
    EXPECT_EQ(Info().rank, std::nullopt);
    EXPECT_EQ(Status().totalPoints, 0);
    EXPECT_EQ(Status().itemQuantity, 0);
    // The player hasn't played in this round. The command still succeeds, but it must not send a
    // message.
    now = Info().endAt + 1;
    const size_t lastCount = countMessages();
    EXPECT_EQ(Ask(Command::getRankingReward).code, OK);
    EXPECT_EQ(countMessages(), lastCount) << "no reward without taking part";
}

TEST_F(MarathonTest, SendsUncollectedRewardsAsMessages) {
    const auto info = Info();
    EarnPoints(1200);  // enough for four rewards, two of which are tickets
    // The deadline itself still belongs to the period for taking rewards.
    now = info.takeRewardLimitAt;
    EXPECT_TRUE(Messages().empty()) << "the player can still take the rewards";
    now = info.startAt + 14 * day;
    SignIn();
    // Two plays are enough for the first reward of the new marathon, which gives five tickets.
    Play(90'000), Play(90'000);
    EXPECT_EQ(TakeReward(Info().eventCode * 100 + 1), OK);
    const auto messages = Messages();
    // Of the four rewards, two are tickets and aren't sent. The other two plus the rank's reward
    // make more than two messages.
    EXPECT_GT(messages.size(), 2) << "including the reward for the rank";
    EXPECT_EQ(std::ranges::count(messages, ItemCategory::FreeHeadphone), 1);
    EXPECT_EQ(std::ranges::count(messages, ItemCategory::MarathonEventItem), 0)
        << "old tickets can't be traded any more";
    // Reading again must not send the rewards a second time.
    EXPECT_EQ(Messages(), messages);
    SignIn();
    EXPECT_EQ(Status().itemQuantity, 5) << "only the current marathon's tickets";
}

TEST_F(MarathonTest, RemembersRanksForMonths) {
    Play(90'000);
    // An empty `me` makes the next `SignIn` create another player, who keeps the server busy while
    // the first one is away.
    const Authentication absentPlayer = std::exchange(me, {});
    // The clock moves after each sign-in, so 6 * 14 = 84 days have passed when the first player
    // returns.
    for (int marathons = 0; marathons < 6; ++marathons, now += 14 * day) SignIn();
    me = absentPlayer;
    SignIn();
    EXPECT_GT(Messages().size(), 0);
}

TEST_F(MarathonTest, SimulatesOtherPlayers) {
    Play(90'000);
    const int64_t me = Me().objectId;
    // A player seen for the first time starts with 0 here, so the comparison below also works for
    // newcomers.
    std::map<int64_t, int> previousPoints;
    for (int days = 0; days <= 10; ++days, now += day) {
        const auto top = Ask(Command::getTopRanking).result;
        for (size_t i = 0; i < top.ranking.size(); ++i) {
            const MarathonEventRankingList& row = top.ranking[i];
            // Ranks in a marathon start at 1, without gaps.
            EXPECT_EQ(row.rank, int(i) + 1);
            EXPECT_GE(row.points, previousPoints[row.objectId]) << row.nickname;
            previousPoints[row.objectId] = row.points;
        }
        const auto nearRanking = Ask(Command::getNearRanking).result;
        const auto myRow = std::ranges::find(nearRanking.ranking, me, &MarathonEventRankingList::objectId);
        // The player must be among the neighbours, since the row is dereferenced next.
        ASSERT_NE(myRow, nearRanking.ranking.end());
        EXPECT_EQ(myRow->rank, top.rank);
        EXPECT_LE(nearRanking.ranking.size(), 21);
    }
    // Counts the different players seen in the top ranking over the eleven days.
    EXPECT_GT(previousPoints.size(), 50);
}

}
