#include "network/command/cards.h"

#include "records/growth/card_growth.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <algorithm>

namespace velmorine::server {

using namespace ResponseCode;

// A player with the five starter cards, which form the first unit. Give() adds others.
struct CardsTest : ServerTest {
    CardsTest() { id = SignIn().objectId; }

    int64_t Give(int16_t code, CardGrade grade = CardGrade::C, int level = 1, int16_t growthType = 1) {
        CardEntity card{
            .objectId = ++lastCardId, .card = code, .grade = grade, .level = level, .growthType = growthType};
        Put(id, cards, card.objectId, card);
        return card.objectId;
    }
    std::vector<CardEntity> All() { return Ask(CardInventoryCommand::getCardList).result; }
    std::optional<CardEntity> Find(int64_t card) {
        for (auto& each : All())
            if (each.objectId == card) return each;
        return {};
    }
    int Points() { return Me().rhythmPoint + Me().freeRhythmPoint; }
    Reply<CardIntensify> LevelUp(int64_t card, const std::vector<int64_t>& materials, int discount = 0, int luck = 0) {
        return Ask(CardInventoryCommand::intensify, card, materials, luck, discount);
    }

    int64_t id = 0, lastCardId = 5'000'000;
    const CardBalanceData first = Row<CardBalanceData>("cardbalancedata", 1101);  // grade C, level 1
};

TEST_F(CardsTest, ConsumesOtherCardsToLevelUp) {
    const int64_t card = Give(1);
    std::vector<int64_t> materials;
    // The first five cards show the same member as the card being levelled up.
    for (int i = 0; i < 10; ++i) materials.push_back(Give(int16_t(i < 5 ? 2 : 5)));
    const int before = Points();
    const auto levelUpReply = LevelUp(card, materials);
    ASSERT_EQ(levelUpReply.code, OK);

    int exp = 0;  // 40 per card, plus a random bonus, plus 4 if it shows the same member
    for (int i = 0; i < 10; ++i) exp += 40 + 20 * levelUpReply.result.intensifyResult.at(i) + (i < 5 ? 4 : 0);
    EXPECT_EQ(levelUpReply.result.card.exp, exp);
    EXPECT_GT(levelUpReply.result.card.level, 3);
    EXPECT_GT(levelUpReply.result.card.score, 440);
    EXPECT_EQ(Points(), before - 10 * first.materialPrice);
    EXPECT_EQ(Find(card)->level, levelUpReply.result.card.level);
    EXPECT_EQ(All().size(), 6) << "the initial five, and this one";
}

TEST_F(CardsTest, AppliesLevelUpEvents) {
    const auto begin = [&](GameEventType type, int value) {
        Put(0, gameEvents, int(type), GameEventInfo{.type = int(type), .isEnable = true, .value = value});
    };
    begin(GameEventType::INTENSIFY_DISCOUNT, 30), begin(GameEventType::INTENSIFY_PROBABILITY_UP, 1150);
    const int64_t card = Give(1);
    const std::vector<int64_t> materials{Give(2), Give(3), Give(4)};
    const int before = Points();
    EXPECT_EQ(LevelUp(card, materials).code, NOT_MATCH_EVENT_PARAMETER) << "the player saw a different price";
    const auto levelUpReply = LevelUp(card, materials, 30, 1150);
    ASSERT_EQ(levelUpReply.code, OK);
    EXPECT_EQ(levelUpReply.result.intensifyResult, std::vector<int32_t>(3, int(CardIntensifyType::SUPER_PERFECT)));
    EXPECT_NEAR(Points(), before - 3 * 0.7 * first.materialPrice, 3);
}

TEST_F(CardsTest, CombinesTwoMaxLevelCopiesIntoTheNextGrade) {
    const int64_t card = Give(1, CardGrade::C, 10), copy = Give(1, CardGrade::C, 10);
    const auto upgrade = [&](int64_t material) { return Ask(CardInventoryCommand::upgrade, card, material); };
    EXPECT_EQ(upgrade(Give(2, CardGrade::C, 10)).code, NOT_EQUAL_CARD_ARTIST);
    EXPECT_EQ(upgrade(Give(1, CardGrade::B, 10)).code, NOT_EQUAL_CARD_GRADE);
    EXPECT_EQ(upgrade(Give(1, CardGrade::C, 9)).code, NOT_MAX_LEVEL_CARD);
    EXPECT_EQ(upgrade(card).code, NOT_EXIST_CARD);
    const int before = Points();
    const auto done = upgrade(copy);
    ASSERT_EQ(done.code, OK);
    EXPECT_EQ(done.result.card.grade, CardGrade::B);
    EXPECT_EQ(done.result.card.level, 1);
    EXPECT_EQ(done.result.card.score, 770);
    EXPECT_EQ(Points(), before - Row<CardGradeData>("cardgradedata", int(CardGrade::C)).upgradePrice);
    EXPECT_FALSE(Find(copy));

    const int64_t best = Give(1, CardGrade::R, 30);
    EXPECT_EQ(Ask(CardInventoryCommand::upgrade, best, Give(1, CardGrade::R, 30)).code, NOT_EQUAL_CARD_GRADE);
}

TEST_F(CardsTest, ProtectsLockedUsedAndForeignCards) {
    const int64_t card = Give(1), locked = Give(2), unlocked = Give(3), inUnit = All().at(0).objectId, foreignCard = 99;
    Ask(CardInventoryCommand::lockCard, locked);
    Put(id + 1, cards, foreignCard, CardEntity{.objectId = foreignCard, .card = 1, .level = 1});
    const std::tuple<const char*, std::vector<int64_t>, int> cases[] = {
        {"another player's", {unlocked, foreignCard}, NOT_EXIST_CARD},
        {"twice", {unlocked, unlocked}, NOT_EXIST_CARD},
        {"nothing", {}, NOT_EXIST_CARD},
        {"locked", {unlocked, locked}, LOCKED_CARD},
        {"in a unit", {unlocked, inUnit}, LOCKED_CARD},
    };
    const int before = Points();
    for (auto& [what, materials, code] : cases) {
        EXPECT_EQ(LevelUp(card, materials).code, code) << what;
        EXPECT_EQ(Ask(CardInventoryCommand::sell, materials).code, code) << what;
    }
    EXPECT_EQ(LevelUp(card, {unlocked, card}).code, NOT_EXIST_CARD) << "a card can't be its own material";
    EXPECT_EQ(LevelUp(foreignCard, {unlocked}).code, NOT_EXIST_CARD);
    EXPECT_NE(LevelUp(Give(1, CardGrade::C, 10), {unlocked}).code, OK) << "the card has reached its highest level";
    EXPECT_EQ(LevelUp(card, {unlocked}, 30).code, NOT_MATCH_EVENT_PARAMETER) << "no discount event is running";
    std::vector<int64_t> many;
    for (int i = 0; i < 11; ++i) many.push_back(Give(4));
    EXPECT_NE(LevelUp(card, many).code, OK);
    const int64_t expensive = Give(1, CardGrade::S, 25);
    EXPECT_EQ(Ask(CardInventoryCommand::upgrade, expensive, Give(1, CardGrade::S, 25)).code, NOT_ENOUGH_RHYTHM_POINT);
    EXPECT_EQ(Points(), before);
    EXPECT_EQ(All().size(), 5 + 3 + 1 + 11 + 2);

    Ask(CardInventoryCommand::unlockCard, locked);
    EXPECT_EQ(Ask(CardInventoryCommand::sell, {unlocked, locked}).code, OK);
    EXPECT_EQ(Points(), before + 2 * first.sellPrice);
    EXPECT_EQ(All().size(), 5 + 1 + 1 + 11 + 2);
}

TEST_F(CardsTest, ValidatesUnitsAndKeepsTheLastCard) {
    auto units = Ask(UnitCommand::getList, id).result;
    units.at(0).cardID0 = 0;
    const int64_t card = units.at(0).cardID1;
    units.at(1).cardID4 = card;
    EXPECT_EQ(Ask(UnitCommand::setList, units).code, OK) << "a card may be in several units";
    units.at(1).cardID0 = card;
    EXPECT_EQ(Ask(UnitCommand::setList, units).code, NOT_EXIST_CARD) << "but only once in each";
    EXPECT_EQ(Ask(UnitCommand::getList, id).result.at(1).cardID0, 0);

    for (auto& unit : units) unit = {.objectId = unit.objectId, .unitNo = unit.unitNo};
    Ask(UnitCommand::setList, units);
    std::vector<int64_t> all;
    for (auto& each : All()) all.push_back(each.objectId);
    EXPECT_EQ(Ask(CardInventoryCommand::sell, all).code, NOT_SELL_ALL_CARDS);
    all.pop_back();
    EXPECT_EQ(Ask(CardInventoryCommand::sell, all).code, OK);
}

TEST_F(CardsTest, EquipsOneCardPerMember) {
    const int64_t first = Give(0), second = Give(0), other = Give(1), elsewhere = Give(2);
    const auto equipped = [&] {
        std::vector<int64_t> on;
        for (auto& card : All())
            if (card.isEquip) on.push_back(card.objectId);
        return on;
    };
    using Ids = std::vector<int64_t>;
    Ask(CardInventoryCommand::equip, first), Ask(CardInventoryCommand::equip, elsewhere);
    EXPECT_EQ(equipped(), (Ids{first, elsewhere}));
    EXPECT_EQ(Ask(CardInventoryCommand::equip, first).code, ALREADY_EQUIPPED_CARD);
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {second, Give(3)}).code, OK);
    EXPECT_EQ(equipped(), (Ids{second, elsewhere, lastCardId}));
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {other, 1}).code, NOT_EXIST_CARD);
    EXPECT_EQ(Ask(CardInventoryCommand::multiEquip, {other, other}).code, NOT_EXIST_CARD);
    EXPECT_EQ(Ask(CardInventoryCommand::unequip, second).code, OK);
    EXPECT_EQ(equipped(), (Ids{elsewhere, lastCardId})) << "rejected requests change nothing";
}

}
