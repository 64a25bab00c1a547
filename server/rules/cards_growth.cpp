#include "cards.h"
#include "foundation/math/random.h"
#include "missions.h"
#include "music.h"
#include "network/command/cards.h"
#include "records/growth/card_growth.h"

#include <algorithm>
#include <set>

// Cards gain experience by using up other cards. They can also be sold.
namespace velmorine::server {
namespace {

constexpr size_t mostMaterials = 10;

const CardBalanceData& BalanceOf(const growth::Curves& curves, const CardEntity& card) {
    const CardBalanceData* row = curves.Find(card.growthType, card.grade, card.level);
    Require(row);
    return *row;
}

// During an event, the chances of better results are `eventPercent` percent higher than usual.
CardIntensifyType Luck(int eventPercent) {
    const int64_t drawn = SystemExtension::RandomRangeSafe(0, 100) * 100, chance = 100 + eventPercent;
    return drawn < 8 * chance    ? CardIntensifyType::SUPER_PERFECT
           : drawn < 30 * chance ? CardIntensifyType::PERFECT
                                 : CardIntensifyType::GOOD;
}

growth::Bonuses BonusesOf(const RequestContext& context) {
    const growth::Bonuses usual;
    return {int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_EXP_EQUAL_CARD, usual.sameArtist)),
            int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_PERFECT, usual.perfect)),
            int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_SUPER_PERFECT, usual.superPerfect))};
}

CardIntensify Intensify(RequestContext& context, int64_t id, const std::vector<int64_t>& materials, int probability,
                        int discount) {
    const auto isOn = [&](GameEventType type, int value) { return ValueOfEvent(context, type).value_or(0) == value; };
    Require(
        isOn(GameEventType::INTENSIFY_PROBABILITY_UP, probability) && isOn(GameEventType::INTENSIFY_DISCOUNT, discount),
        ResponseCode::NOT_MATCH_EVENT_PARAMETER);
    CardIntensify result{.card = MyCard(context, id)};
    // Cards at their highest level can't gain experience.
    Require(result.card.level < context.Row(cardGrades, int16_t(result.card.grade)).maxLevel);
    const std::vector<CardEntity> used = GivenAway(context, materials, mostMaterials, id);
    const growth::Curves curves(context.content.Rows(cardBalance));
    const growth::Bonuses bonuses = BonusesOf(context);
    const int16_t artist = context.Row(allCards, result.card.card).artist;
    int64_t exp = result.card.exp;
    int price = 0;
    for (const CardEntity& material : used) {
        const CardBalanceData& row = BalanceOf(curves, material);
        const CardIntensifyType luck = Luck(probability);
        const bool isSameArtist = context.Row(allCards, material.card).artist == artist;
        exp += growth::ExpOf(row.materialExp, luck, isSameArtist, bonuses);
        price += growth::PriceOf(row.materialPrice, discount);
        result.intensifyResult.push_back(int32_t(luck));
    }
    Pay(context, Money::RhythmPoint, price);
    const int levelBefore = result.card.level;
    SetExp(context, result.card, exp);
    KeepCard(context, result.card);
    RemoveCards(context, used);
    CountOne(context, StatisticsType::AccureCardIntensify);
    NoteBest(context, StatisticsType::HighestCardLevel, result.card.level);
    Count(context, missions::OfLevelup(result.card.level - levelBefore, result.intensifyResult));
    Count(context, {missions::Reached(MissionType::CARD_OVER_LEVEL, result.card.level)});
    return result;
}

// Merges two copies of a card at their highest level into one of the next grade, which starts at the lowest level.
CardIntensify Upgrade(RequestContext& context, int64_t id, int64_t material) {
    CardEntity card = MyCard(context, id);
    const std::vector<CardEntity> used = GivenAway(context, {material}, 1, id);
    const CardEntity& copy = used.front();
    const CardGradeData& grade = context.Row(cardGrades, int16_t(card.grade));
    const auto next = growth::NextGrade(card.grade);
    Require(copy.card == card.card, ResponseCode::NOT_EQUAL_CARD_ARTIST);
    Require(next && copy.grade == card.grade, ResponseCode::NOT_EQUAL_CARD_GRADE);
    Require(std::min(card.level, copy.level) >= grade.maxLevel, ResponseCode::NOT_MAX_LEVEL_CARD);
    Pay(context, Money::RhythmPoint, grade.upgradePrice);
    Remember(context, {card});  // before its level is reset
    card.grade = *next;
    SetExp(context, card, 0);
    KeepCard(context, card);
    RemoveCards(context, used);
    Count(context, missions::OfUpgrade(card.grade));
    return {.card = card};
}

void Sell(RequestContext& context, const std::vector<int64_t>& ids) {
    const std::vector<CardEntity> sold =
        GivenAway(context, ids, size_t(Setting(context, GameConfig::MAX_SELL_COUNT, 30)));
    Require(sold.size() < context.All(cards).size(), ResponseCode::NOT_SELL_ALL_CARDS);
    const growth::Curves curves(context.content.Rows(cardBalance));
    int price = 0;
    for (const CardEntity& card : sold) price += BalanceOf(curves, card).sellPrice;
    RemoveCards(context, sold);
    Rewards known;  // not returned, because the game calculates the price itself
    Give(context, known, ItemCategory::FreeRhythmPoint, price);
}

}

void SetExp(RequestContext& context, CardEntity& card, int64_t exp) {
    const growth::Curves curves(context.content.Rows(cardBalance));
    card.exp = int32_t(std::min<int64_t>(exp, INT32_MAX));
    const CardBalanceData* row = curves.FindByExp(card.grade, card.growthType, card.exp);
    Require(row);
    card.level = row->level, card.energy = row->energy;
    card.score = growth::ScoreOf(*row, context.Row(allCards, card.card).type);
}

std::vector<CardEntity> GivenAway(RequestContext& context, const std::vector<int64_t>& ids, size_t most,
                                  int64_t besides) {
    Require(!ids.empty() && ids.size() <= most, ResponseCode::NOT_EXIST_CARD);
    std::set<int64_t> gone{besides}, singing;
    for (const UnitEntity& unit : context.All(units))
        singing.insert({unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4});
    std::vector<CardEntity> given;
    for (const int64_t id : ids) {
        Require(gone.insert(id).second, ResponseCode::NOT_EXIST_CARD);
        const CardEntity& card = given.emplace_back(MyCard(context, id));
        Require(!card.isLock && !singing.contains(id), ResponseCode::LOCKED_CARD);
        Require(!context.Row(allCards, card.card).benefitOnly, ResponseCode::LOCKED_BENEFIT_CARDS);
    }
    return given;
}

void RemoveCards(RequestContext& context, const std::vector<CardEntity>& gone) {
    Remember(context, gone);
    for (const CardEntity& card : gone) {
        context.Remove(cards, card.objectId);
        auto& favorite = context.player.favoriteCard;
        if (favorite && favorite->objectId == card.objectId) favorite.reset();
    }
}

// The showcase player has pairs of cards at their highest level, which can be upgraded.
static void ShowGrown(RequestContext& context) {
    int number = 0;
    for (const CardData& design : context.content.Rows(allCards)) {
        if (design.benefitOnly) continue;
        for (int copy = 0; copy < 2; ++copy) {
            CardEntity card = NewCard(context, design.code, number < 2 ? CardGrade::S : CardGrade::A);
            SetExp(context, card, 1'000'000);
            KeepCard(context, card);
        }
        if (++number == 5) return;
    }
}

void AddCardGrowth(Rules& rules) {
    rules.ForShowcase(ShowGrown);
    rules.On(CardInventoryCommand::intensify, Intensify);
    rules.On(CardInventoryCommand::upgrade, Upgrade);
    rules.On(CardInventoryCommand::sell, Sell);
}

}
