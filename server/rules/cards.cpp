#include "network/command/cards.h"

#include "player.h"

#include <algorithm>
#include <set>

// The player's cards, the units that they sing in, and the book that remembers them.
namespace velmorine::server {
namespace {

constexpr Shelf<CardBookDetailEntity::History> book{"book"};  // by the cards' codes

std::vector<int64_t> CardsOf(const UnitEntity& unit) {
    return {unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4};
}

void ChangeUnits(Visit& visit, const std::vector<UnitEntity>& changed) {
    for (const UnitEntity& unit : changed) {
        auto kept = visit.Get(units, unit.objectId);
        Demand(kept && kept->unitNo == unit.unitNo);
        std::set<int64_t> seen;
        for (const int64_t card : CardsOf(unit))
            Demand(!card || (visit.Get(cards, card) && seen.insert(card).second), ResponseCode::NOT_EXIST_CARD);
        visit.Put(units, unit.objectId, unit);
    }
}

void Lock(Visit& visit, int64_t id, bool isLocked) {
    auto card = visit.Get(cards, id);
    Demand(card.has_value(), ResponseCode::NOT_EXIST_CARD);
    card->isLock = isLocked;
    visit.Put(cards, id, *card);
}

}

void AddCards(Rules& rules) {
    rules.Nothing(CardBookCommand::getList);
    rules.Nothing(CardBookCommand::getBenefitList);
    rules.Nothing(CardBookCommand::getDetail);
    rules.Nothing(CardBookCommand::hasUnlockableBenefit);
    rules.Nothing(CardBookCommand::getUnlockableBenefitcardList);
    rules.Nothing(CardBookCommand::getFriendshipList);

    rules.On(CardInventoryCommand::getCardList, [](Visit& visit) { return visit.All(cards); });
    rules.On(CardInventoryCommand::lockCard, [](Visit& visit, int64_t card) { Lock(visit, card, true); });
    rules.On(CardInventoryCommand::unlockCard, [](Visit& visit, int64_t card) { Lock(visit, card, false); });

    rules.On(UnitCommand::getList, [](Visit& visit, int64_t user) { return visit.store.All(user, units); });
    rules.On(UnitCommand::setList, ChangeUnits);

    rules.On(CardBookCommand::regist, [](Visit& visit, const std::vector<int64_t>& ids) {
        for (const int64_t id : ids) {
            const auto card = visit.Get(cards, id);
            Demand(card.has_value(), ResponseCode::NOT_EXIST_CARD);
            auto entry = visit.Get(book, card->card).value_or(CardBookDetailEntity::History{card->card});
            // The grades' numbers are not in their order: N, the lowest, has the highest.
            const auto rank = [](int grade) { return grade == int(CardGrade::N) ? -1 : grade; };
            if (!entry.level || rank(int(card->grade)) > rank(entry.max_grade)) entry.max_grade = int16_t(card->grade);
            entry.level = std::max(entry.level, int16_t(card->level));
            visit.Put(book, card->card, entry);
        }
    });
}

}
