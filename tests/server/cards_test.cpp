/*
 * Puts cards into a player's inventory, asks the server to level up, upgrade, sell, lock or equip
 * them or to arrange them in units, and compares the response codes and the resulting state. Cards
 * are written straight to the store, so a test can start from a level or grade that would take
 * many requests to reach, while the results are read back through requests. Several tests first
 * send requests that must be refused and then one that must succeed with the same cards, which
 * shows that a refusal changed nothing.
 */
#include "network/command/cards.h"

#include "records/growth/card_growth.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

// A player with the five starter cards, which form the first unit. `Give` adds others.
struct CardsTest : ServerTest {
    CardsTest() { id = SignIn().objectId; }

    // Writes the card directly, without a request or a check of its values. IDs count up from
    // 5,000,001, so `lastCardId` is the ID of the card given last.
    int64_t Give(int16_t code, CardGrade grade = CardGrade::C, int level = 1, int16_t growthType = 1) {
        CardEntity card{
            .objectId = ++lastCardId, .card = code, .grade = grade, .level = level, .growthType = growthType};
        Put(id, cards, card.objectId, card);
        return card.objectId;
    }
    std::vector<CardEntity> AllCards() { return Ask(CardInventoryCommand::getCardList).result; }
    std::optional<CardEntity> FindCard(int64_t card) {
        for (auto& candidate : AllCards())
            if (candidate.objectId == card) return candidate;
        return {};
    }
    int Points() { return Me().rhythmPoint + Me().freeRhythmPoint; }
    // `discount` comes before `luck` here, but the request takes them in the opposite order.
    Reply<CardIntensify> LevelUp(int64_t card, const std::vector<int64_t>& materials, int discount = 0, int luck = 0) {
        return Ask(CardInventoryCommand::intensify, card, materials, luck, discount);
    }

    int64_t id = 0, lastCardId = 5'000'000;
    const CardBalanceData firstLevel = Row<CardBalanceData>("cardbalancedata", 1101);  // grade C, level 1
};

TEST_F(CardsTest, ConsumesOtherCardsToLevelUp) {
    const int64_t card = Give(1);
    std::vector<int64_t> materials;
    // The first five cards show the same member as the card being levelled up.
    for (int i = 0; i < 10; ++i) materials.push_back(Give(int16_t(i < 5 ? 2 : 5)));
    const int previousPoints = Points();
    const auto levelUpReply = LevelUp(card, materials);
    ASSERT_EQ(levelUpReply.code, OK);

    int exp = 0;  // 40 per card, plus a random bonus, plus 4 if it shows the same member
    // A material with result 2 from the first five brings 40 + 40 + 4 = 84. With ten results of 0,
    // the sum would be 400 + 20 = 420.
    for (int i = 0; i < 10; ++i) exp += 40 + 20 * levelUpReply.result.intensifyResult.at(i) + (i < 5 ? 4 : 0);
    EXPECT_EQ(levelUpReply.result.card.exp, exp);
    EXPECT_GT(levelUpReply.result.card.level, 3);
    EXPECT_GT(levelUpReply.result.card.score, 440);
    EXPECT_EQ(Points(), previousPoints - 10 * firstLevel.materialPrice);
    EXPECT_EQ(FindCard(card)->level, levelUpReply.result.card.level);
    EXPECT_EQ(AllCards().size(), 6) << "the initial five, and this one";
}

TEST_F(CardsTest, AppliesLevelUpEvents) {
    const auto begin = [&](GameEventType type, int value) {
        Put(0, gameEvents, int(type), GameEventInfo{.type = int(type), .isEnable = true, .value = value});
    };
    begin(GameEventType::INTENSIFY_DISCOUNT, 30), begin(GameEventType::INTENSIFY_PROBABILITY_UP, 1150);
    const int64_t card = Give(1);
    const std::vector<int64_t> materials{Give(2), Give(3), Give(4)};
    const int previousPoints = Points();
    // The client has to send the values of the running events. The three materials must survive
    // this refusal, because the next request uses them again.
    EXPECT_EQ(LevelUp(card, materials).code, NOT_MATCH_EVENT_PARAMETER) << "the player saw a different price";
    const auto levelUpReply = LevelUp(card, materials, 30, 1150);
    ASSERT_EQ(levelUpReply.code, OK);
    EXPECT_EQ(levelUpReply.result.intensifyResult, std::vector<int32_t>(3, int(CardIntensifyType::SUPER_PERFECT)));
    // A discount of 30 percent leaves 0.7 of the price. The tolerance of 3 allows for rounding by
    // one point for each of the three materials.
    EXPECT_NEAR(Points(), previousPoints - 3 * 0.7 * firstLevel.materialPrice, 3);
}

TEST_F(CardsTest, CombinesTwoMaxLevelCopiesIntoTheNextGrade) {
    const int64_t card = Give(1, CardGrade::C, 10), copy = Give(1, CardGrade::C, 10);
    const auto upgrade = [&](int64_t material) { return Ask(CardInventoryCommand::upgrade, card, material); };
    // Each of these materials breaks a single condition: another card code, another grade, one
    // level below the maximum, and finally the card itself.
    EXPECT_EQ(upgrade(Give(2, CardGrade::C, 10)).code, NOT_EQUAL_CARD_ARTIST);
    EXPECT_EQ(upgrade(Give(1, CardGrade::B, 10)).code, NOT_EQUAL_CARD_GRADE);
    EXPECT_EQ(upgrade(Give(1, CardGrade::C, 9)).code, NOT_MAX_LEVEL_CARD);
    EXPECT_EQ(upgrade(card).code, NOT_EXIST_CARD);
    const int previousPoints = Points();
    const auto upgradeReply = upgrade(copy);
    ASSERT_EQ(upgradeReply.code, OK);
    EXPECT_EQ(upgradeReply.result.card.grade, CardGrade::B);
    EXPECT_EQ(upgradeReply.result.card.level, 1);
    EXPECT_EQ(upgradeReply.result.card.score, 770);
    EXPECT_EQ(Points(), previousPoints - Row<CardGradeData>("cardgradedata", int(CardGrade::C)).upgradePrice);
    EXPECT_FALSE(FindCard(copy));

    const int64_t bestCard = Give(1, CardGrade::R, 30);
    EXPECT_EQ(Ask(CardInventoryCommand::upgrade, bestCard, Give(1, CardGrade::R, 30)).code, NOT_EQUAL_CARD_GRADE);
}

TEST_F(CardsTest, ProtectsLockedUsedAndForeignCards) {
    const int64_t card = Give(1), lockedCard = Give(2), unlockedCard = Give(3), cardInUnit = AllCards().at(0).objectId,
                  foreignCard = 99;
    Ask(CardInventoryCommand::lockCard, lockedCard);
    Put(id + 1, cards, foreignCard, CardEntity{.objectId = foreignCard, .card = 1, .level = 1});
    // Apart from the empty list, each starts with a card that could be used. The whole request
    // must still be refused, so that `unlockedCard` is there for the next case and for the sale at
    // the end.
    const std::tuple<const char*, std::vector<int64_t>, int> cases[] = {
        {"another player's", {unlockedCard, foreignCard}, NOT_EXIST_CARD},
        {"twice", {unlockedCard, unlockedCard}, NOT_EXIST_CARD},
        {"nothing", {}, NOT_EXIST_CARD},
        {"locked", {unlockedCard, lockedCard}, LOCKED_CARD},
        {"in a unit", {unlockedCard, cardInUnit}, LOCKED_CARD},
    };
    const int previousPoints = Points();
    for (auto& [name, materials, code] : cases) {
        EXPECT_EQ(LevelUp(card, materials).code, code) << name;
        EXPECT_EQ(Ask(CardInventoryCommand::sell, materials).code, code) << name;
    }
    EXPECT_EQ(LevelUp(card, {unlockedCard, card}).code, NOT_EXIST_CARD) << "a card can't be its own material";
    EXPECT_EQ(LevelUp(foreignCard, {unlockedCard}).code, NOT_EXIST_CARD);
    EXPECT_NE(LevelUp(Give(1, CardGrade::C, 10), {unlockedCard}).code, OK) << "the card has reached its highest level";
    EXPECT_EQ(LevelUp(card, {unlockedCard}, 30).code, NOT_MATCH_EVENT_PARAMETER) << "no discount event is running";
    std::vector<int64_t> tooManyCards;
    for (int i = 0; i < 11; ++i) tooManyCards.push_back(Give(4));
    EXPECT_NE(LevelUp(card, tooManyCards).code, OK);
    // Both cards are copies at their highest level, so the price is the only thing that stands in
    // the way.
    const int64_t expensiveCard = Give(1, CardGrade::S, 25);
    EXPECT_EQ(Ask(CardInventoryCommand::upgrade, expensiveCard, Give(1, CardGrade::S, 25)).code,
              NOT_ENOUGH_RHYTHM_POINT);
    EXPECT_EQ(Points(), previousPoints);
    // Five starter cards, three given at the top, one at its highest level, eleven for the
    // oversized request and two of grade S make 22. The other player's card isn't counted.
    EXPECT_EQ(AllCards().size(), 5 + 3 + 1 + 11 + 2);

    Ask(CardInventoryCommand::unlockCard, lockedCard);
    EXPECT_EQ(Ask(CardInventoryCommand::sell, {unlockedCard, lockedCard}).code, OK);
    EXPECT_EQ(Points(), previousPoints + 2 * firstLevel.sellPrice);
    EXPECT_EQ(AllCards().size(), 5 + 1 + 1 + 11 + 2);
}

TEST_F(CardsTest, ValidatesUnitsAndKeepsTheLastCard) {
    auto units = Ask(UnitCommand::getList, id).result;
    units.at(0).cardID0 = 0;
    const int64_t card = units.at(0).cardID1;
    units.at(1).cardID4 = card;
    EXPECT_EQ(Ask(UnitCommand::setList, units).code, OK) << "a card may be in several units";
    units.at(1).cardID0 = card;
    EXPECT_EQ(Ask(UnitCommand::setList, units).code, NOT_EXIST_CARD) << "but only once in each";
    // The refused list must not be stored in part: the slot still has its earlier value.
    EXPECT_EQ(Ask(UnitCommand::getList, id).result.at(1).cardID0, 0);

    // Clears all card slots, because cards in a unit can't be sold and the final sale would fail
    // with LOCKED_CARD.
    for (auto& unit : units) unit = {.objectId = unit.objectId, .unitNo = unit.unitNo};
    Ask(UnitCommand::setList, units);
    std::vector<int64_t> ids;
    for (auto& entity : AllCards()) ids.push_back(entity.objectId);
    EXPECT_EQ(Ask(CardInventoryCommand::sell, ids).code, NOT_SELL_ALL_CARDS);
    ids.pop_back();
    EXPECT_EQ(Ask(CardInventoryCommand::sell, ids).code, OK);
}

TEST_F(CardsTest, EquipsOneCardPerMember) {
    const int64_t firstCard = Give(0), secondCard = Give(0), rejectedCard = Give(1), otherAlbumsCard = Give(2);
    // The lists are compared including their order, so the server has to return cards in the order
    // in which they were given.
    const auto listEquippedCards = [&] {
        std::vector<int64_t> ids;
        for (auto& card : AllCards())
            if (card.isEquip) ids.push_back(card.objectId);
        return ids;
    };
    using Ids = std::vector<int64_t>;
    Ask(CardInventoryCommand::equip, firstCard), Ask(CardInventoryCommand::equip, otherAlbumsCard);
    EXPECT_EQ(listEquippedCards(), (Ids{firstCard, otherAlbumsCard}));
    EXPECT_EQ(Ask(CardInventoryCommand::equip, firstCard).code, ALREADY_EQUIPPED_CARD);
    // `secondCard` has the same code as `firstCard` and takes its place without a separate
    // request. `otherAlbumsCard` stays equipped.
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {secondCard, Give(3)}).code, OK);
    EXPECT_EQ(listEquippedCards(), (Ids{secondCard, otherAlbumsCard, lastCardId}));
    // `rejectedCard` is the player's own, so its absence from the last list shows that a refused
    // request isn't carried out in part.
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {rejectedCard, 1}).code, NOT_EXIST_CARD);
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {rejectedCard, rejectedCard}).code, NOT_EXIST_CARD);
    EXPECT_EQ(Ask(CardInventoryCommand::unequip, secondCard).code, OK);
    EXPECT_EQ(listEquippedCards(), (Ids{otherAlbumsCard, lastCardId})) << "rejected requests change nothing";
}

}
