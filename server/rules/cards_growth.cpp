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
    Demand(row);
    return *row;
}

// During an event, the chances of better results are `eventPercent` percent higher than usual.
CardIntensifyType Luck(int eventPercent) {
    const int64_t drawn = SystemExtension::RandomRangeSafe(0, 100) * 100, chance = 100 + eventPercent;
    return drawn < 8 * chance    ? CardIntensifyType::SUPER_PERFECT
           : drawn < 30 * chance ? CardIntensifyType::PERFECT
                                 : CardIntensifyType::GOOD;
}

growth::Bonuses BonusesOf(const Visit& visit) {
    const growth::Bonuses usual;
    return {int(Setting(visit, GameConfig::CARD_LEVELUP_BONUS_EXP_EQUAL_CARD, usual.sameArtist)),
            int(Setting(visit, GameConfig::CARD_LEVELUP_BONUS_PERFECT, usual.perfect)),
            int(Setting(visit, GameConfig::CARD_LEVELUP_BONUS_SUPER_PERFECT, usual.superPerfect))};
}

CardIntensify Intensify(Visit& visit, int64_t id, const std::vector<int64_t>& materials, int probability,
                        int discount) {
    const auto isOn = [&](GameEventType type, int value) { return ValueOfEvent(visit, type).value_or(0) == value; };
    Demand(
        isOn(GameEventType::INTENSIFY_PROBABILITY_UP, probability) && isOn(GameEventType::INTENSIFY_DISCOUNT, discount),
        ResponseCode::NOT_MATCH_EVENT_PARAMETER);
    CardIntensify result{.card = MyCard(visit, id)};
    // Cards at their highest level can't gain experience.
    Demand(result.card.level < visit.Row(cardGrades, int16_t(result.card.grade)).maxLevel);
    const std::vector<CardEntity> used = GivenAway(visit, materials, mostMaterials, id);
    const growth::Curves curves(visit.content.Rows(cardBalance));
    const growth::Bonuses bonuses = BonusesOf(visit);
    const int16_t artist = visit.Row(allCards, result.card.card).artist;
    int64_t exp = result.card.exp;
    int price = 0;
    for (const CardEntity& material : used) {
        const CardBalanceData& row = BalanceOf(curves, material);
        const CardIntensifyType luck = Luck(probability);
        const bool isSameArtist = visit.Row(allCards, material.card).artist == artist;
        exp += growth::ExpOf(row.materialExp, luck, isSameArtist, bonuses);
        price += growth::PriceOf(row.materialPrice, discount);
        result.intensifyResult.push_back(int32_t(luck));
    }
    Pay(visit, Money::RhythmPoint, price);
    const int levelBefore = result.card.level;
    SetExp(visit, result.card, exp);
    KeepCard(visit, result.card);
    RemoveCards(visit, used);
    CountOne(visit, StatisticsType::AccureCardIntensify);
    NoteBest(visit, StatisticsType::HighestCardLevel, result.card.level);
    Count(visit, missions::OfLevelup(result.card.level - levelBefore, result.intensifyResult));
    Count(visit, {missions::Reached(MissionType::CARD_OVER_LEVEL, result.card.level)});
    return result;
}

// Merges two copies of a card at their highest level into one of the next grade, which starts at the lowest level.
CardIntensify Upgrade(Visit& visit, int64_t id, int64_t material) {
    CardEntity card = MyCard(visit, id);
    const std::vector<CardEntity> used = GivenAway(visit, {material}, 1, id);
    const CardEntity& copy = used.front();
    const CardGradeData& grade = visit.Row(cardGrades, int16_t(card.grade));
    const auto next = growth::NextGrade(card.grade);
    Demand(copy.card == card.card, ResponseCode::NOT_EQUAL_CARD_ARTIST);
    Demand(next && copy.grade == card.grade, ResponseCode::NOT_EQUAL_CARD_GRADE);
    Demand(std::min(card.level, copy.level) >= grade.maxLevel, ResponseCode::NOT_MAX_LEVEL_CARD);
    Pay(visit, Money::RhythmPoint, grade.upgradePrice);
    Remember(visit, {card});  // before its level is reset
    card.grade = *next;
    SetExp(visit, card, 0);
    KeepCard(visit, card);
    RemoveCards(visit, used);
    Count(visit, missions::OfUpgrade(card.grade));
    return {.card = card};
}

void Sell(Visit& visit, const std::vector<int64_t>& ids) {
    const std::vector<CardEntity> sold = GivenAway(visit, ids, size_t(Setting(visit, GameConfig::MAX_SELL_COUNT, 30)));
    Demand(sold.size() < visit.All(cards).size(), ResponseCode::NOT_SELL_ALL_CARDS);
    const growth::Curves curves(visit.content.Rows(cardBalance));
    int price = 0;
    for (const CardEntity& card : sold) price += BalanceOf(curves, card).sellPrice;
    RemoveCards(visit, sold);
    Rewards known;  // not returned, because the game calculates the price itself
    Give(visit, known, ItemCategory::FreeRhythmPoint, price);
}

}

void SetExp(Visit& visit, CardEntity& card, int64_t exp) {
    const growth::Curves curves(visit.content.Rows(cardBalance));
    card.exp = int32_t(std::min<int64_t>(exp, INT32_MAX));
    const CardBalanceData* row = curves.FindByExp(card.grade, card.growthType, card.exp);
    Demand(row);
    card.level = row->level, card.energy = row->energy;
    card.score = growth::ScoreOf(*row, visit.Row(allCards, card.card).type);
}

std::vector<CardEntity> GivenAway(Visit& visit, const std::vector<int64_t>& ids, size_t most, int64_t besides) {
    Demand(!ids.empty() && ids.size() <= most, ResponseCode::NOT_EXIST_CARD);
    std::set<int64_t> gone{besides}, singing;
    for (const UnitEntity& unit : visit.All(units))
        singing.insert({unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4});
    std::vector<CardEntity> given;
    for (const int64_t id : ids) {
        Demand(gone.insert(id).second, ResponseCode::NOT_EXIST_CARD);
        const CardEntity& card = given.emplace_back(MyCard(visit, id));
        Demand(!card.isLock && !singing.contains(id), ResponseCode::LOCKED_CARD);
        Demand(!visit.Row(allCards, card.card).benefitOnly, ResponseCode::LOCKED_BENEFIT_CARDS);
    }
    return given;
}

void RemoveCards(Visit& visit, const std::vector<CardEntity>& gone) {
    Remember(visit, gone);
    for (const CardEntity& card : gone) {
        visit.Remove(cards, card.objectId);
        auto& favorite = visit.player.favoriteCard;
        if (favorite && favorite->objectId == card.objectId) favorite.reset();
    }
}

// The showcase player has pairs of cards at their highest level, which can be upgraded.
static void ShowGrown(Visit& visit) {
    int number = 0;
    for (const CardData& design : visit.content.Rows(allCards)) {
        if (design.benefitOnly) continue;
        for (int copy = 0; copy < 2; ++copy) {
            CardEntity card = NewCard(visit, design.code, number < 2 ? CardGrade::S : CardGrade::A);
            SetExp(visit, card, 1'000'000);
            KeepCard(visit, card);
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
