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
    int64_t Begin(Difficult difficulty = Difficult::NORMAL) {
        return Ask(GameCommand::stageStart, 1, difficulty, -1).result;
    }
    Reply<ProvideWithExtraExp> End(int64_t session, int score, int misses = 0, int hits = 100) {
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
    const network::Player before = Me();
    const int64_t session = Begin();
    EXPECT_EQ(Headphones(), before.freeHeadphone - 2);
    const auto end = End(session, 30'000);
    ASSERT_EQ(end.code, OK);
    network::Player expectedPlayer = before;  // balances calculated from the rewards
    for (auto& reward : end.result.reward)
        (reward.item == ItemCategory::Exp               ? expectedPlayer.exp
         : reward.item == ItemCategory::FreeRhythmPoint ? expectedPlayer.freeRhythmPoint
                                                        : expectedPlayer.qx47_sapphire) += reward.quantity;
    const network::Player after = Me();
    EXPECT_GT(after.exp, before.exp);
    EXPECT_GT(after.freeRhythmPoint, before.freeRhythmPoint);
    EXPECT_EQ(after.exp, expectedPlayer.exp);
    EXPECT_EQ(after.freeRhythmPoint, expectedPlayer.freeRhythmPoint);
    EXPECT_GT(after.qx47_sapphire, before.qx47_sapphire);
    EXPECT_EQ(after.qx47_sapphire, expectedPlayer.qx47_sapphire);
    EXPECT_EQ(End(session, 30'000).code, ALREADY_PROCEEDED_TRANSACTION);
    EXPECT_EQ(Me().exp, after.exp);
}

TEST_F(StageTest, AcceptsRetriesIfAResultCannotBeSaved) {
    const int64_t session = Begin();
    const network::Player before = Me();
    {
        Database other(accounts + "/accounts.db");
        other.Run("BEGIN IMMEDIATE");
        EXPECT_EQ(End(session, 5000).code, COULD_NOT_OPEN_DB_CONNECTION);
        other.Run("ROLLBACK");
    }
    EXPECT_EQ(Me().exp, before.exp);
    EXPECT_EQ(Retry(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]").code, OK);
    EXPECT_GT(Me().exp, before.exp);
}

TEST_F(StageTest, RepeatsLostResponses) {
    const int64_t session = Begin();
    const auto first = End(session, 5000);
    const auto complete = [&] {
        return Retry(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, 0, 0, {}, "[]");
    };
    EXPECT_EQ(complete().json->dump(), first.json->dump());
    Start();
    EXPECT_EQ(complete().json->dump(), first.json->dump());
    EXPECT_EQ(Ask(GameCommand::getStageStatus).result.at(0).count, 1);
}

TEST_F(StageTest, ContinuesSongsForDiamonds) {
    const int64_t session = Begin();
    const int diamonds = Me().freeDiamond;
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, OK);
    const int price = diamonds - Me().freeDiamond;
    EXPECT_GT(price, 0);
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, OK);
    EXPECT_EQ(Retry(GameCommand::stageContinue, session).code, OK) << "the response was lost";
    EXPECT_EQ(diamonds - Me().freeDiamond, 2 * price);
    for (int left = diamonds - 2 * price; left >= price; left -= price) Ask(GameCommand::stageContinue, session);
    EXPECT_EQ(Ask(GameCommand::stageContinue, session).code, NOT_ENOUGH_DIAMOND);
    EXPECT_EQ(End(session, 100).code, OK);
}

TEST_F(StageTest, KeepsTheBestResult) {
    const auto record = [&] { return Ask(GameCommand::getStageStatus).result.at(0); };
    End(Begin(), 20'000, 80, 920);
    EXPECT_EQ(record().normalHighscore, 20'000);
    EXPECT_EQ(record().normalScoreGrade, ScoreGrade::TWO_STAR);
    EXPECT_EQ(record().easyScoreGrade, std::nullopt);
    End(Begin(), 10'000);
    EXPECT_EQ(record().normalHighscore, 20'000);
    EXPECT_EQ(record().normalScoreGrade, ScoreGrade::THREE_STAR);
    End(Begin(), 90'000, 800, 200);
    EXPECT_EQ(record().normalHighscore, 20'000) << "results without a star don't count";
    EXPECT_EQ(record().count, 3);
}

TEST_F(StageTest, CountsLongNotesThatWereReleasedEarly) {
    const MusicData song = Row<MusicData>("musicdata", 1);
    const int notes = song.normalPatternCount, misses = int(notes * song.threeStarMaxMiss / 100);
    ASSERT_GT(misses, 0);
    End(Begin(), 5000, misses, notes * 3 / 4 - misses);
    EXPECT_EQ(Ask(GameCommand::getStageStatus).result.at(0).normalScoreGrade, ScoreGrade::THREE_STAR);
}

TEST_F(StageTest, DoublesTheRewardOnce) {
    const auto again = [&](int stars) { return Ask(GameCommand::provideRewardAgain, Difficult::NORMAL, stars); };
    EXPECT_EQ(again(3).code, AD_ALREADY_TAKE_REWARD);
    const auto first = End(Begin(), 5000);
    EXPECT_EQ(again(2).code, EXCEPT);
    const int points = Me().freeRhythmPoint;
    const auto second = again(3);
    ASSERT_EQ(second.result.size(), first.result.reward.size());
    EXPECT_EQ(second.result[0].quantity, first.result.reward[0].quantity);
    EXPECT_EQ(Me().freeRhythmPoint, points + second.result[0].quantity);
    EXPECT_EQ(again(3).code, AD_ALREADY_TAKE_REWARD);
}

TEST_F(StageTest, AppliesDiscountEvents) {
    const auto begin = [&](int16_t price) { return Ask(GameCommand::stageStart, 1, Difficult::HARD, price).code; };
    GameEventInfo event{.type = int(GameEventType::DISCOUNT_HEADPHONE), .isEnable = true, .value = 70};
    event.timeStartAt = now, event.timeEndAt = now + 1000;
    Put(0, gameEvents, 0, event);
    const int before = Headphones();
    EXPECT_EQ(begin(2), OK);  // the song costs 2 headphones instead of 3
    EXPECT_EQ(Headphones(), before - 2);
    EXPECT_EQ(begin(1), NOT_MATCH_EVENT_PARAMETER);
    now += 1001;
    EXPECT_EQ(begin(2), NOT_GAME_EVENT_TIME);
    EXPECT_EQ(Headphones(), before - 2);
}

TEST_F(StageTest, RejectsImpossibleResults) {
    const int64_t session = Begin();
    EXPECT_EQ(End(session + 1, 100).code, ALREADY_PROCEEDED_TRANSACTION);
    EXPECT_EQ(End(session, -1).code, EXCEPT);
    EXPECT_EQ(End(session, INT32_MAX).code, EXCEPT);
    EXPECT_EQ(End(session, 100, -5).code, EXCEPT);
    EXPECT_EQ(End(session, 100, 0, 0).code, EXCEPT);
    EXPECT_EQ(Ask(GameCommand::stageStart, 99, Difficult::EASY, -1).code, EXCEPT) << "there is no such song";
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult(7), -1).code, EXCEPT);
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult::HARD, 0).code, NOT_GAME_EVENT_TIME);
    EXPECT_EQ(End(session, 100).code, OK) << "rejected requests change nothing";
}

TEST_F(StageTest, RechargesHeadphones) {
    const int maxHeadphones = Headphones();
    for (int left = maxHeadphones; left >= 3; left -= 3) EXPECT_GT(Begin(Difficult::HARD), 0);
    const int left = maxHeadphones % 3;
    EXPECT_EQ(Headphones(), left);
    EXPECT_EQ(Ask(GameCommand::stageStart, 1, Difficult::HARD, -1).code, NOT_ENOUGH_HEADPHONE);
    now += 2 * 300'000 + 1000;
    EXPECT_EQ(Headphones(), left + 2);
    now += 299'000;
    EXPECT_EQ(Headphones(), left + 3) << "the second that had already passed counts";
    now += 1'000'000'000;
    EXPECT_EQ(Headphones(), maxHeadphones);

    for (int i = 0; i < 3; ++i) Begin(Difficult::HARD);
    now -= 2'000'000'000;  // the clock is set back
    EXPECT_EQ(Headphones(), maxHeadphones - 9);
    now += 300'000;
    EXPECT_EQ(Headphones(), maxHeadphones - 8);
}

TEST_F(StageTest, RaisesLevelsUntilTheNextRank) {
    std::string lastLevelUp;
    int plays = 0;
    for (; !Me().canPromotion && plays < 500; ++plays) {
        now += 1'000'000'000;
        const network::Player before = Me();
        const auto end = End(Begin(Difficult::HARD), 1000);
        const network::Player after = Me();
        if (after.level > before.level) {
            lastLevelUp = end.pushText();
            EXPECT_GT(after.maxCardInvenCount, before.maxCardInvenCount);
        }
        if (after.canPromotion) EXPECT_EQ(end.pushText(), "canUserLevelUp[] ");
    }
    EXPECT_EQ(lastLevelUp.substr(0, 16), "userLevelUp[10,1") << lastLevelUp;
    const network::Player player = Me();
    EXPECT_EQ(player.level, 10);
    const auto end = End(Begin(Difficult::HARD), 1000);
    for (auto& reward : end.result.reward)
        EXPECT_NE(reward.item, ItemCategory::Exp) << "players must advance before they gain more experience";
    EXPECT_EQ(Me().exp, player.exp);
}

TEST_F(ServerTest, GivesACardOfTheFavouriteMemberAfterTheTutorial) {
    SignIn();
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 2).code, TUTORIAL_NOT_FAST_FORWARD);
    EXPECT_EQ(Ask(AccountCommand::changeProfileImage, 4, -1).code, OK);
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 0).code, OK);
    EXPECT_EQ(Ask(GameCommand::tutorialStepComplete, 1).code, OK);
    const auto end = Ask(GameCommand::tutorialStepComplete, 2);
    ASSERT_FALSE(end.result.empty());
    ASSERT_TRUE(end.result[0].IsCardPack());
    EXPECT_EQ(end.result[0].ToCard().at(0).card, 10);
    EXPECT_EQ(Ask(CardInventoryCommand::getCardList).result.size(), 6);
    EXPECT_TRUE(Ask(GameCommand::tutorialStepComplete, 2).result.empty()) << "the reward is given once";
    EXPECT_EQ(Ask(CardInventoryCommand::getCardList).result.size(), 6);
}

}
