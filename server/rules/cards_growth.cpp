/*
 * Spends cards to level up another, to merge a pair into a higher grade, or to get currency. Each
 * operation first checks the cards to be spent with RequireSpendableCards() and later deletes them
 * with RemoveCards(), which also records them in the card book. Level, energy and score are
 * derived from experience in SetExp(), so it has to run after a change of grade or experience and
 * before SaveCard(). The functions work on copies of the cards, so nothing is stored until they
 * save them.
 */
#include "cards.h"
#include "foundation/math/random.h"
#include "missions.h"
#include "music.h"
#include "network/command/cards.h"
#include "records/growth/card_growth.h"

#include <algorithm>
#include <set>

// Players can level up cards by using other cards as material, merge two copies into one of a higher grade, or sell
// cards.
namespace velmorine::server {
namespace {

constexpr size_t maxMaterials = 10;

// Searches by the card's stored level, not by its experience. A combination that the table lacks
// rejects the request.
const CardBalanceData& RequireGrowthRow(const growth::GrowthCurves& curves, const CardEntity& card) {
    const CardBalanceData* row = curves.Find(card.growthType, card.grade, card.level);
    Require(row);
    return *row;
}

// During an event, better results are `eventBonusPercent` percent more likely than usual.
CardIntensifyType DrawIntensifyResult(int eventBonusPercent) {
    // The roll is multiplied by 100 so that the bonus can be applied in whole numbers. Without an
    // event, rolls below 8 are super perfect and those below 30 perfect; with a bonus of 50
    // percent, the limits rise to 12 and 45.
    const int64_t roll = SystemExtension::RandomRangeSafe(0, 100) * 100, chanceFactor = 100 + eventBonusPercent;
    return roll < 8 * chanceFactor    ? CardIntensifyType::SUPER_PERFECT
           : roll < 30 * chanceFactor ? CardIntensifyType::PERFECT
                                      : CardIntensifyType::GOOD;
}

growth::BonusPercents GetExpBonuses(const RequestContext& context) {
    const growth::BonusPercents defaults;
    // The values are passed by position, so their order must match that of BonusPercents.
    return {int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_EXP_EQUAL_CARD, defaults.sameArtist)),
            int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_PERFECT, defaults.perfect)),
            int(Setting(context, GameConfig::CARD_LEVELUP_BONUS_SUPER_PERFECT, defaults.superPerfect))};
}

CardIntensify IntensifyCard(RequestContext& context, int64_t cardId, const std::vector<int64_t>& materialIds,
                            int probabilityPercent, int discountPercent) {
    const auto isCurrentEventValue = [&](GameEventType type, int value) {
        return GameEventValue(context, type).value_or(0) == value;
    };
    // The percentages in the request must equal the current ones, and a missing event value counts
    // as 0. A request based on outdated percentages is rejected rather than carried out with other
    // odds or prices.
    Require(isCurrentEventValue(GameEventType::INTENSIFY_PROBABILITY_UP, probabilityPercent) &&
                isCurrentEventValue(GameEventType::INTENSIFY_DISCOUNT, discountPercent),
            ResponseCode::NOT_MATCH_EVENT_PARAMETER);
    CardIntensify result{.card = RequireCard(context, cardId)};
    // Cards at their highest level can't gain experience.
    Require(result.card.level < context.RequireRow(cardGradeSheet, int16_t(result.card.grade)).maxLevel);
    // Excluding `cardId` prevents a card from being its own material.
    const std::vector<CardEntity> materialCards = RequireSpendableCards(context, materialIds, maxMaterials, cardId);
    const growth::GrowthCurves curves(context.content.Rows(cardGrowthSheet));
    const growth::BonusPercents bonuses = GetExpBonuses(context);
    const int16_t artist = context.RequireRow(cardDesignSheet, result.card.card).artist;
    int64_t exp = result.card.exp;
    int price = 0;
    // Each material has its own draw, and its experience and price come from the row for its own
    // grade and level. The results are listed in the order of `materialIds`.
    for (const CardEntity& material : materialCards) {
        const CardBalanceData& row = RequireGrowthRow(curves, material);
        const CardIntensifyType outcome = DrawIntensifyResult(probabilityPercent);
        const bool isSameArtist = context.RequireRow(cardDesignSheet, material.card).artist == artist;
        exp += growth::GainedExp(row.materialExp, outcome, isSameArtist, bonuses);
        price += growth::DiscountedPrice(row.materialPrice, discountPercent);
        result.intensifyResult.push_back(int32_t(outcome));
    }
    Pay(context, Currency::RhythmPoint, price);
    // Has to be read before SetExp() overwrites the level, because the missions below need the
    // number of levels gained. Going from level 3 to 7 counts as 4, and too little experience for
    // a new level counts as 0.
    const int levelBefore = result.card.level;
    SetExp(context, result.card, exp);
    SaveCard(context, result.card);
    RemoveCards(context, materialCards);
    AddToStatistic(context, StatisticsType::AccureCardIntensify);
    RaiseStatisticTo(context, StatisticsType::HighestCardLevel, result.card.level);
    AdvanceMissions(context, missions::MakeLevelupTriggers(result.card.level - levelBefore, result.intensifyResult));
    AdvanceMissions(context, {missions::MakeReachedValueTrigger(MissionType::CARD_OVER_LEVEL, result.card.level)});
    return result;
}

// Merges two copies of a card, both at their highest level, into one of the next grade. The merged card starts at the
// lowest level.
CardIntensify UpgradeCard(RequestContext& context, int64_t cardId, int64_t materialId) {
    CardEntity card = RequireCard(context, cardId);
    // The list has exactly one entry if this succeeds, so front() is valid.
    const std::vector<CardEntity> materialCards = RequireSpendableCards(context, {materialId}, 1, cardId);
    const CardEntity& materialCard = materialCards.front();
    const CardGradeData& grade = context.RequireRow(cardGradeSheet, int16_t(card.grade));
    const auto nextGrade = growth::NextGrade(card.grade);
    // Compares the designs, so two different cards of the same artist can't be merged.
    Require(materialCard.card == card.card, ResponseCode::NOT_EQUAL_CARD_ARTIST);
    // `nextGrade` is empty if there is no higher grade. This check must stay ahead of the
    // dereference below.
    Require(nextGrade && materialCard.grade == card.grade, ResponseCode::NOT_EQUAL_CARD_GRADE);
    // The lower of the two levels decides, so both cards must have reached the maximum.
    Require(std::min(card.level, materialCard.level) >= grade.maxLevel, ResponseCode::NOT_MAX_LEVEL_CARD);
    Pay(context, Currency::RhythmPoint, grade.upgradePrice);
    AddToCardBook(context, {card});  // records the card's level in the card book before it is reset
    card.grade = *nextGrade;
    // The new grade must already be set, because SetExp() uses it to find the growth row.
    SetExp(context, card, 0);
    SaveCard(context, card);
    RemoveCards(context, materialCards);
    AdvanceMissions(context, missions::MakeUpgradeTriggers(card.grade));
    return {.card = card};
}

void SellCards(RequestContext& context, const std::vector<int64_t>& cardIds) {
    const std::vector<CardEntity> soldCards =
        RequireSpendableCards(context, cardIds, size_t(Setting(context, GameConfig::MAX_SELL_COUNT, 30)));
    // The sold cards are distinct and owned by the player, so a smaller count means that at least
    // one card remains.
    Require(soldCards.size() < context.All(cards).size(), ResponseCode::NOT_SELL_ALL_CARDS);
    const growth::GrowthCurves curves(context.content.Rows(cardGrowthSheet));
    int price = 0;
    // Uses the price for each card's own growth type, grade and level, and rejects the sale if one
    // of them has no row.
    for (const CardEntity& card : soldCards) price += RequireGrowthRow(curves, card).sellPrice;
    RemoveCards(context, soldCards);
    Rewards ignoredRewards;  // not returned, because the game calculates the price itself
    AddToBalance(context, ignoredRewards, ItemCategory::FreeRhythmPoint, price);
}

}

// Looks up the row for the grade, growth type and experience, and copies its level and energy to
// the card. Only the passed object changes, so the caller must save it.
void SetExp(RequestContext& context, CardEntity& card, int64_t exp) {
    const growth::GrowthCurves curves(context.content.Rows(cardGrowthSheet));
    // Limits the value to what the 32-bit field can hold: 3,000,000,000 is stored as
    // 2,147,483,647.
    card.exp = int32_t(std::min<int64_t>(exp, INT32_MAX));
    const CardBalanceData* row = curves.FindByExp(card.grade, card.growthType, card.exp);
    Require(row);
    card.level = row->level, card.energy = row->energy;
    card.score = growth::CardScore(*row, context.RequireRow(cardDesignSheet, card.card).type);
}

std::vector<CardEntity> RequireSpendableCards(RequestContext& context, const std::vector<int64_t>& cardIds,
                                              size_t maxCount, int64_t excludedId) {
    Require(!cardIds.empty() && cardIds.size() <= maxCount, ResponseCode::NOT_EXIST_CARD);
    // Putting `excludedId` in the set first lets a single insert() catch both duplicates and the
    // excluded card. With the default of 0, an ID of 0 is rejected too.
    std::set<int64_t> usedIds{excludedId}, unitCardIds;
    for (const UnitEntity& unit : context.All(units))
        unitCardIds.insert({unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4});
    std::vector<CardEntity> spendableCards;
    for (const int64_t cardId : cardIds) {
        Require(usedIds.insert(cardId).second, ResponseCode::NOT_EXIST_CARD);
        // The reference is valid only until the next emplace_back(), which may move the vector's
        // elements.
        const CardEntity& card = spendableCards.emplace_back(RequireCard(context, cardId));
        // Being in a unit blocks a card just like a lock does. The `isEquip` flag of album teams
        // isn't checked.
        Require(!card.isLock && !unitCardIds.contains(cardId), ResponseCode::LOCKED_CARD);
        Require(!context.RequireRow(cardDesignSheet, card.card).benefitOnly, ResponseCode::LOCKED_BENEFIT_CARDS);
    }
    return spendableCards;
}

void RemoveCards(RequestContext& context, const std::vector<CardEntity>& removedCards) {
    AddToCardBook(context, removedCards);
    for (const CardEntity& card : removedCards) {
        context.Remove(cards, card.objectId);
        auto& favoriteCard = context.player.favoriteCard;
        // Without this, the player record would keep a copy of a card that no longer exists.
        if (favoriteCard && favoriteCard->objectId == card.objectId) favoriteCard.reset();
    }
}

// Gives the demo account pairs of cards at their highest level, ready to be upgraded.
static void SetUpDemoMaxLevelCards(RequestContext& context) {
    int designCount = 0;
    for (const CardData& design : context.content.Rows(cardDesignSheet)) {
        if (design.benefitOnly) continue;
        for (int copy = 0; copy < 2; ++copy) {
            // The first two designs get grade S and the next three grade A, which makes up to ten
            // cards.
            CardEntity card = CreateCard(context, design.code, designCount < 2 ? CardGrade::S : CardGrade::A);
            SetExp(context, card, 1'000'000);
            SaveCard(context, card);
        }
        if (++designCount == 5) return;
    }
}

void AddCardGrowthRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoMaxLevelCards);
    rules.AddHandler(CardInventoryCommand::intensify, IntensifyCard);
    rules.AddHandler(CardInventoryCommand::upgrade, UpgradeCard);
    rules.AddHandler(CardInventoryCommand::sell, SellCards);
}

}
