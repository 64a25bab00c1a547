/*
 * Checks how the card book records cards, sells benefits for gems and raises friendship with the
 * members. Tests set up their conditions by writing cards, friendships or balances straight into
 * the player's stored data, then act through commands and read the results back the same way.
 * Unlocking is the central step: it takes the price, adds it to the friendship points and
 * strengthens the copies of the card. The requirements for it are checked one by one at the end.
 */
#include "records/asset/card_book.h"

#include "network/command/cards.h"
#include "network/command/game.h"
#include "records/asset/artists.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

// New players have the first card of each of the first five members, at grade C, and 50 gems of each kind. The tests
// use these benefits of member 0: 1 (unlocked from the start), 2 and 91 on card 0, 3 and 4 on card 1, and 55 on card
// 27.
struct CardBookTest : ServerTest {
    CardBookTest() { id = SignIn().objectId; }

    // Raising the number first makes the ids start at 5,000,001 and keeps copies of the same card
    // distinct. The card is stored directly, without the steps that the server takes when it gives
    // one out.
    int64_t Give(int16_t code, CardGrade grade) {
        CardEntity card{.objectId = ++lastCardId, .card = code, .grade = grade, .level = 3, .growthType = 1};
        Put(id, cards, card.objectId, card);
        return card.objectId;
    }
    std::vector<CardEntity> AllCards() { return Ask(CardInventoryCommand::getCardList).result; }
    int Unlock(int16_t benefit) { return Ask(CardBookCommand::unlock, benefit).code; }
    // Exactly one entry is required, so a card that is listed twice fails like a missing one.
    bool IsUnlockable(int16_t card) {
        return std::ranges::count(Ask(CardBookCommand::getUnlockableBenefitcardList).result, card) == 1;
    }
    // Relies on the list being sorted by member from 0 without gaps, which the first test checks
    // through artistID.
    CardBookBenefitEntity MemberProgress(int16_t code) {
        return Ask(CardBookCommand::getBenefitList, id).result.at(size_t(code));
    }

    int PriceOf(int16_t benefit) { return Row<BenefitData>("benefitdata", benefit).price; }

    int64_t id = 0, lastCardId = 5'000'000;
};

TEST_F(CardBookTest, RemembersTheBestGradeOfEachCard) {
    const int64_t betterCard = Give(0, CardGrade::A), weakCard = Give(0, CardGrade::N);
    EXPECT_EQ(Ask(CardBookCommand::regist, {betterCard, weakCard}).code, OK);
    // One id that the player doesn't own is enough for an error, even next to a valid card.
    EXPECT_EQ(Ask(CardBookCommand::regist, {betterCard, 1}).code, NOT_EXIST_CARD);
    // Both copies are gone after this, so the history has to be kept apart from the cards. It
    // holds one entry for the two, with the better grade.
    ASSERT_EQ(Ask(CardInventoryCommand::sell, {betterCard, weakCard}).code, OK);
    const auto history = Ask(CardBookCommand::getDetail, id, 0).result.cardHistory;
    ASSERT_EQ(history.size(), 1);
    EXPECT_EQ(history[0].cardID, 0);
    EXPECT_EQ(history[0].max_grade, int16_t(CardGrade::A));
    EXPECT_EQ(history[0].level, 3);
    // Compares the raw JSON, because for an unknown member the reply is an empty array.
    EXPECT_EQ(Ask(CardBookCommand::getDetail, id, 99).json->dump(), "[]");

    ASSERT_EQ(Ask(CardInventoryCommand::sell, {Give(0, CardGrade::S)}).code, OK);
    EXPECT_EQ(Ask(CardBookCommand::getDetail, id, 0).result.cardHistory.at(0).max_grade, int16_t(CardGrade::S))
        << "includes cards that were never registered";

    for (int16_t code = 0; code < 9; ++code) {
        EXPECT_EQ(MemberProgress(code).artistID, code);
        EXPECT_LT(MemberProgress(code).unlockNum, MemberProgress(code).benefitNum);
    }
}

TEST_F(CardBookTest, SellsEachBenefitOnceAndStrengthensAllCopies) {
    // With the starting card this makes two copies of card 0, so the unlock returns two cards and
    // gives 20 to each of them.
    Give(0, CardGrade::B);
    ChangeMe([](auto& me) { me.qx47_ruby = me.qx47_sapphire = 10'000; });
    const int sapphires = Me().qx47_sapphire, unlockedCount = MemberProgress(0).unlockNum;
    EXPECT_TRUE(IsUnlockable(0));
    const auto unlockReply = Ask(CardBookCommand::unlock, 2);
    ASSERT_EQ(unlockReply.code, OK);
    EXPECT_EQ(unlockReply.result.size(), 2);
    for (auto& card : AllCards()) EXPECT_EQ(card.totalExtScore, card.card == 0 ? 20 : 0);
    EXPECT_EQ(Unlock(2), ALREADY_RELEASED_BENEFIT);
    // Benefit 2 was requested twice, but the refused second request cost nothing.
    EXPECT_EQ(Me().qx47_sapphire, sapphires - PriceOf(2));

    const auto friendships = Ask(CardBookCommand::getFriendshipList).result;
    ASSERT_EQ(friendships.size(), 1);
    EXPECT_EQ(friendships[0].artistID, 0);
    // The stored points count only within the current level. Adding the thresholds of the levels
    // already passed gives the total: at level 3, those of levels 1 and 2.
    int points = friendships[0].friendship;
    for (int level = 1; level < friendships[0].level; ++level)
        points += Row<FriendshipData>("friendshipdata", level).nextFriendship;
    EXPECT_EQ(points, PriceOf(2)) << "the price is added to the friendship points";
    EXPECT_EQ(MemberProgress(0).unlockNum, unlockedCount + 1);
    EXPECT_EQ(std::ranges::count(Ask(CardBookCommand::getDetail, id, 0).result.benefitID, 2), 1);
    // Replaces the friendship earned above, so the level doesn't depend on the price of benefit 2.
    Put(id, Shelf<Friendship>{"friends"}, 0, Friendship{.artistID = 0, .level = 2});
    EXPECT_TRUE(IsUnlockable(0)) << "the movie requires friendship level 2";
    EXPECT_EQ(Unlock(91), OK);
    // Benefits 1, 2 and 91 are unlocked now, so card 0 has nothing left to offer.
    EXPECT_FALSE(IsUnlockable(0));
}

TEST_F(CardBookTest, AppliesUnlockedBenefitsToNewCards) {
    Give(1, CardGrade::C);
    ASSERT_EQ(Unlock(3), OK);
    FinishTutorial();  // gives the player the same card again, at grade B
    const auto allCards = AllCards();
    // The player has two copies of card 1 by now. The grade picks the one from the tutorial, which
    // came after the unlock.
    const auto givenCard =
        std::ranges::find_if(allCards, [](auto& card) { return card.card == 1 && card.grade == CardGrade::B; });
    ASSERT_NE(givenCard, allCards.end());
    EXPECT_EQ(givenCard->totalExtScore, 20);
}

TEST_F(CardBookTest, RejectsBenefitsWithUnmetRequirements) {
    // Without card 1 the missing card is reported. Once it is given below, benefit 4 on the same
    // card fails because of friendship instead.
    EXPECT_EQ(Unlock(3), NOT_HAVE_CARD_BENEFIT);
    Give(1, CardGrade::C), Give(27, CardGrade::C);
    EXPECT_EQ(Unlock(1), ALREADY_RELEASED_BENEFIT) << "unlocked from the start";
    EXPECT_EQ(Unlock(4), NOT_ALLOWED_RELEASE_BENEFIT) << "requires friendship level 3";
    // Card 27 is owned by now, so only its grade C stands in the way, and the list of unlockable
    // cards must leave it out.
    EXPECT_EQ(Unlock(55), NOT_ENOUGH_GRADE_BENEFIT);
    EXPECT_FALSE(IsUnlockable(27));
    EXPECT_EQ(Unlock(30'000), EXCEPT);

    network::Player playerWithFewGems = Me();
    // One gem below the price is the closest amount that must still be refused.
    playerWithFewGems.qx47_sapphire = PriceOf(2) - 1;
    Put(id, players, 0, playerWithFewGems);
    EXPECT_EQ(Unlock(2), NOT_ENOUGH_QX47_SAPPHIRE);
    // Benefit 2 is too expensive and 91 needs more friendship, so the list takes the balance into
    // account as well.
    EXPECT_FALSE(IsUnlockable(0));
    // None of the refused unlocks may leave friendship points behind.
    EXPECT_TRUE(Ask(CardBookCommand::getFriendshipList).result.empty());
}

}
