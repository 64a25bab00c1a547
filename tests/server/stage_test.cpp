/*
 * Plays songs through the server's commands and checks what they cost, earn and leave on record.
 * stageStart takes headphones and returns a session number, which stageComplete needs to give the
 * rewards. Ask sends a new request, while Retry sends one as a repetition of an earlier request,
 * so the tests can tell a second attempt from a lost response. They also move the shared clock
 * `now` to let headphones recharge and events end.
 */
#include "network/command/cards.h"
#include "network/command/game.h"
#include "server/rules/music.h"
#include "server/rules/player.h"
#include "server_test.h"

namespace velmorine::server {

using namespace ResponseCode;

struct StageTest : ServerTest {
    StageTest() {
        SignIn();
        FinishTutorial();
    }
    // Returns the session number that CompleteSong needs. The last argument is the price during an
    // event, and -1 means that none is claimed. The reply code is dropped, so tests that expect a
    // refusal call Ask themselves.
    int64_t StartSong(Difficult difficulty = Difficult::NORMAL) {
        return Ask(GameCommand::stageStart, 1, difficulty, -1).result;
    }
    // `hits` fills two arguments, and the remaining ones are zero or empty. The Retry calls below
    // spell out the same values, so a change here must be repeated there.
    Reply<ProvideWithExtraExp> CompleteSong(int64_t session, int score, int misses = 0, int hits = 100) {
        return Ask(GameCommand::stageComplete, session, score, int16_t(misses), 0, 0, int16_t(hits), int16_t(hits), {},
                   0, 0, {}, "[]");
    }
    int Headphones() {
        const auto player = Me();
        return player.headphone + player.freeHeadphone;
    }
};

TEST_F(StageTest, ChargesHeadphonesAndGivesTheRewardOnce) {
    now += day;  // songs give no gems on a player's first day
    const network::Player playerBefore = Me();
    const int64_t session = StartSong();
    // Compares the sum of both balances with the free one alone, which works because a new player
    // has no other headphones.
    EXPECT_EQ(Headphones(), playerBefore.freeHeadphone - 2);
    const auto reply = CompleteSong(session, 30'000);
    ASSERT_EQ(reply.code, OK);
    network::Player expectedPlayer = playerBefore;  // balances calculated from the rewards
    // The conditional yields a reference to one balance, so += changes expectedPlayer itself.
    // Whatever is neither Exp nor FreeRhythmPoint goes to qx47_sapphire, so a reward of another
    // kind makes the comparison of that balance fail.
    for (auto& reward : reply.result.reward)
        (reward.item == ItemCategory::Exp               ? expectedPlayer.exp
         : reward.item == ItemCategory::FreeRhythmPoint ? expectedPlayer.freeRhythmPoint
                                                        : expectedPlayer.qx47_sapphire) += reward.quantity;
    const network::Player playerAfter = Me();
    EXPECT_GT(playerAfter.exp, playerBefore.exp);
    EXPECT_GT(playerAfter.freeRhythmPoint, playerBefore.freeRhythmPoint);
    EXPECT_EQ(playerAfter.exp, expectedPlayer.exp);
    EXPECT_EQ(playerAfter.freeRhythmPoint, expectedPlayer.freeRhythmPoint);
    EXPECT_GT(playerAfter.qx47_sapphire, playerBefore.qx47_sapphire);
    EXPECT_EQ(playerAfter.qx47_sapphire, expectedPlayer.qx47_sapphire);
    // Ask makes this a new request for a finished session, so it is refused instead of getting the
    // first reply again.
    EXPECT_EQ(CompleteSong(session, 30'000).code, ALREADY_PROCEEDED_TRANSACTION);
    EXPECT_EQ(Me().exp, playerAfter.exp);
}

TEST_F(StageTest, AcceptsRetriesIfAResultCannotBeSaved) {
    const int64_t session = StartSong();
    const network::Player playerBefore = Me();
    {
        Database otherConnection(accounts + "/accounts.db");
        // BEGIN IMMEDIATE takes SQLite's write lock at once, so the server can't save the result
        // until the ROLLBACK.
        otherConnection.Run("BEGIN IMMEDIATE");
        EXPECT_EQ(CompleteSong(session, 5000).code, COULD_NOT_OPEN_DB_CONNECTION);
        otherConnection.Run("ROLLBACK");
    }
    EXPECT_EQ(Me().exp, playerBefore.exp);
    // OK shows that the failed attempt neither closed the session nor was kept as the answer to
    // this request.
    EXPECT_EQ(Retry(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]").code, OK);
    EXPECT_GT(Me().exp, playerBefore.exp);
}

TEST_F(StageTest, RepeatsLostResponses) {
    const int64_t session = StartSong();
    const auto firstReply = CompleteSong(session, 5000);
    const auto complete = [&] {
        return Retry(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]");
    };
    EXPECT_EQ(complete().json->dump(), firstReply.json->dump());
    // After a restart, the repeated reply can only come from saved data.
    Start();
    EXPECT_EQ(complete().json->dump(), firstReply.json->dump());
    EXPECT_EQ(Ask(GameCommand::getStageStatus).result.at(0).count, 1);
}

TEST_F(StageTest, ContinuesSongsForDiamonds) {
    const int64_t session = StartSong();
    const int diamonds = Me().freeDiamond;
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, OK);
    const int price = diamonds - Me().freeDiamond;
    EXPECT_GT(price, 0);
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, OK);
    EXPECT_EQ(Retry(GameCommand::stageContinue, session).code, OK) << "the response was lost";
    EXPECT_EQ(diamonds - Me().freeDiamond, 2 * price);
    // Spends diamonds until less than one price is left. With 50 diamonds at first and a price of
    // 10, 30 remain here and the loop runs three times.
    for (int remainingDiamonds = diamonds - 2 * price; remainingDiamonds >= price; remainingDiamonds -= price)
        Ask(GameCommand::stageContinue, session);
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(CompleteSong(session, 100).code, OK);
}

TEST_F(StageTest, KeepsTheBestResult) {
    const auto record = [&] { return Ask(GameCommand::getStageStatus).result.at(0); };
    CompleteSong(StartSong(), 20'000, 80, 920);
    EXPECT_EQ(record().normalHighscore, 20'000);
    EXPECT_EQ(record().normalScoreGrade, ScoreGrade::TWO_STAR);
    EXPECT_EQ(record().easyScoreGrade, std::nullopt);
    // A lower score, but without misses. Score and grade are kept apart, so the grade rises while
    // the high score stays.
    CompleteSong(StartSong(), 10'000);
    EXPECT_EQ(record().normalHighscore, 20'000);
    EXPECT_EQ(record().normalScoreGrade, ScoreGrade::THREE_STAR);
    CompleteSong(StartSong(), 90'000, 800, 200);
    EXPECT_EQ(record().normalHighscore, 20'000) << "results without a star don't count";
    EXPECT_EQ(record().count, 3);
}

TEST_F(StageTest, CountsLongNotesThatWereReleasedEarly) {
    const MusicData song = Row<MusicData>("musicdata", 1);
    // Reports fewer notes than the song has. With 400 notes and a limit of 5 percent, misses is 20
    // and hits is 300 - 20 = 280. The misses are 5 percent of 400 but 6.7 percent of the 300
    // reported notes, so the server must divide by the song's own count to give three stars.
    const int notes = song.normalPatternCount, misses = int(notes * song.threeStarMaxMiss / 100);
    ASSERT_GT(misses, 0);
    CompleteSong(StartSong(), 5000, misses, notes * 3 / 4 - misses);
    EXPECT_EQ(Ask(GameCommand::getStageStatus).result.at(0).normalScoreGrade, ScoreGrade::THREE_STAR);
}

TEST_F(StageTest, DoublesTheRewardOnce) {
    const auto repeatReward = [&](int stars) { return Ask(GameCommand::provideRewardAgain, Difficult::NORMAL, stars); };
    EXPECT_EQ(repeatReward(3).code, AD_ALREADY_TAKE_REWARD);
    const auto firstReply = CompleteSong(StartSong(), 5000);
    // A song without misses earns three stars, so a claim of two is refused. This must not use up
    // the second reward, which is taken below.
    EXPECT_EQ(repeatReward(2).code, EXCEPT);
    const int points = Me().freeRhythmPoint;
    const auto secondReply = repeatReward(3);
    ASSERT_EQ(secondReply.result.size(), firstReply.result.reward.size());
    EXPECT_EQ(secondReply.result[0].quantity, firstReply.result.reward[0].quantity);
    EXPECT_EQ(Me().freeRhythmPoint, points + secondReply.result[0].quantity);
    EXPECT_EQ(repeatReward(3).code, AD_ALREADY_TAKE_REWARD);
}

TEST_F(StageTest, AppliesDiscountEvents) {
    const auto startWithPrice = [&](int16_t price) {
        return Ask(GameCommand::stageStart, 1, Difficult::HARD, price).code;
    };
    GameEventInfo event{.type = int(GameEventType::DISCOUNT_HEADPHONE), .isEnable = true, .value = 70};
    event.timeStartAt = now, event.timeEndAt = now + 1000;
    Put(0, gameEvents, 0, event);
    const int previousHeadphones = Headphones();
    EXPECT_EQ(startWithPrice(2), OK);  // the song costs 2 headphones instead of 3
    EXPECT_EQ(Headphones(), previousHeadphones - 2);
    EXPECT_EQ(startWithPrice(1), NOT_MATCH_EVENT_PARAMETER);
    now += 1001;
    EXPECT_EQ(startWithPrice(2), NOT_GAME_EVENT_TIME);
    EXPECT_EQ(Headphones(), previousHeadphones - 2);
}

TEST_F(StageTest, RejectsImpossibleResults) {
    const int64_t session = StartSong();
    // An unknown session gets the same code as one that is already finished.
    EXPECT_EQ(CompleteSong(session + 1, 100).code, ALREADY_PROCEEDED_TRANSACTION);
    EXPECT_EQ(CompleteSong(session, -1).code, EXCEPT);
    EXPECT_EQ(CompleteSong(session, INT32_MAX).code, EXCEPT);
    EXPECT_EQ(CompleteSong(session, 100, -5).code, EXCEPT);
    EXPECT_EQ(CompleteSong(session, 100, 0, 0).code, EXCEPT);
    EXPECT_EQ(Ask(GameCommand::stageStart, 99, Difficult::EASY, -1).code, EXCEPT) << "there is no such song";
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult(7), -1).code, EXCEPT);
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult::HARD, 0).code, NOT_GAME_EVENT_TIME);
    EXPECT_EQ(CompleteSong(session, 100).code, OK) << "rejected requests change nothing";
}

TEST_F(StageTest, RechargesHeadphones) {
    const int maxHeadphones = Headphones();
    for (int remainingHeadphones = maxHeadphones; remainingHeadphones >= 3; remainingHeadphones -= 3)
        EXPECT_GT(StartSong(Difficult::HARD), 0);
    const int remainingHeadphones = maxHeadphones % 3;
    EXPECT_EQ(Headphones(), remainingHeadphones);
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult::HARD, -1).code, NOT_ENOUGH_HEADPHONE);
    // One headphone returns every 300,000 ms. This gives two and leaves 1000 ms over, so the
    // 299,000 ms added next complete the third.
    now += 2 * 300'000 + 1000;
    EXPECT_EQ(Headphones(), remainingHeadphones + 2);
    now += 299'000;
    EXPECT_EQ(Headphones(), remainingHeadphones + 3) << "the second that had already passed counts";
    now += 1'000'000'000;
    EXPECT_EQ(Headphones(), maxHeadphones);

    for (int i = 0; i < 3; ++i) StartSong(Difficult::HARD);
    // The balance must survive a clock that runs backwards, and recharging must go on from the
    // new, earlier time instead of waiting until the old one is reached again.
    now -= 2'000'000'000;  // the clock is set back
    EXPECT_EQ(Headphones(), maxHeadphones - 9);
    now += 300'000;
    EXPECT_EQ(Headphones(), maxHeadphones - 8);
}

TEST_F(StageTest, RaisesLevelsUntilTheNextRank) {
    std::string lastLevelUp;
    int plays = 0;
    for (; !Me().canPromotion && plays < 500; ++plays) {
        // Enough time to refill the headphones, so that each round can pay for a song on hard.
        now += 1'000'000'000;
        const network::Player playerBefore = Me();
        const auto reply = CompleteSong(StartSong(Difficult::HARD), 1000);
        const network::Player playerAfter = Me();
        if (playerAfter.level > playerBefore.level) {
            lastLevelUp = reply.pushText();
            EXPECT_GT(playerAfter.maxCardInvenCount, playerBefore.maxCardInvenCount);
        }
        if (playerAfter.canPromotion) EXPECT_EQ(reply.pushText(), "canUserLevelUp[] ");
    }
    // Compares just the first 16 characters, which end after the first digit of the second
    // parameter.
    EXPECT_EQ(lastLevelUp.substr(0, 16), "userLevelUp[10,1") << lastLevelUp;
    const network::Player player = Me();
    EXPECT_EQ(player.level, 10);
    const auto reply = CompleteSong(StartSong(Difficult::HARD), 1000);
    for (auto& reward : reply.result.reward)
        EXPECT_NE(reward.item, ItemCategory::Exp) << "players must advance before they gain more experience";
    EXPECT_EQ(Me().exp, player.exp);
}

// Uses ServerTest directly, because the constructor of StageTest would already have finished the
// tutorial.
TEST_F(ServerTest, GivesACardOfTheFavouriteMemberAfterTheTutorial) {
    SignIn();
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 2).code, TUTORIAL_NOT_FAST_FORWARD);
    // The profile image must be chosen before step 2, whose card depends on it: image 4 leads to
    // card 10.
    EXPECT_EQ(Ask(AccountCommand::changeProfileImage, 4, -1).code, OK);
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 0).code, OK);
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 1).code, OK);
    const auto reply = Ask(GameCommand::tutorialStepComplete, 2);
    ASSERT_FALSE(reply.result.empty());
    ASSERT_TRUE(reply.result[0].IsCardPack());
    EXPECT_EQ(reply.result[0].ToCard().at(0).card, 10);
    EXPECT_EQ(Ask(CardInventoryCommand::getCardList).result.size(), 6);
    EXPECT_TRUE(Ask(GameCommand::tutorialStepComplete, 2).result.empty()) << "the reward is given once";
    EXPECT_EQ(Ask(CardInventoryCommand::getCardList).result.size(), 6);
}

}
