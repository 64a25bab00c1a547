#include "cards.h"

#include "network/command/cards.h"

#include <algorithm>
#include <set>

// The player's cards, and the team of each album.
namespace velmorine::server {
namespace {

void Lock(Visit& visit, int64_t id, bool isLocked) {
    CardEntity card = MyCard(visit, id);
    card.isLock = isLocked;
    KeepCard(visit, card);
}

// A team has one place for each member: a card replaces the member's previous one.
void Equip(Visit& visit, const std::vector<int64_t>& ids) {
    std::vector<CardEntity> all = visit.All(cards);
    std::set<int64_t> seen;
    for (const int64_t id : ids) {
        Demand(seen.insert(id).second, ResponseCode::NOT_EXIST_CARD);
        const CardData& added = visit.Row(allCards, MyCard(visit, id).card);
        for (CardEntity& card : all) {
            const CardData* data = visit.content.Find(allCards, card.card);
            if (!data || data->album != added.album || data->artist != added.artist) continue;
            const bool isOn = card.objectId == id;
            if (card.isEquip == isOn) continue;
            card.isEquip = isOn;
            KeepCard(visit, card);
        }
    }
}

}

CardEntity MyCard(Visit& visit, int64_t id) {
    const auto card = visit.Get(cards, id);
    Demand(card.has_value(), ResponseCode::NOT_EXIST_CARD);
    return *card;
}

void KeepCard(Visit& visit, const CardEntity& card) {
    visit.Put(cards, card.objectId, card);
    auto& favorite = visit.player.favoriteCard;
    if (favorite && favorite->objectId == card.objectId) favorite = card;
}

// The showcase player has two copies of every third card, in all grades and at many levels. Some are locked.
static void ShowCards(Visit& visit) {
    constexpr CardGrade grades[] = {CardGrade::N, CardGrade::C, CardGrade::B, CardGrade::A, CardGrade::S, CardGrade::R};
    int number = 0;
    for (const CardData& design : visit.content.Rows(allCards)) {
        if (design.benefitOnly || ++number % 3) continue;
        for (int copy = 0; copy < 2; ++copy) {
            CardEntity card = NewCard(visit, design.code, grades[(number / 3 + copy) % std::size(grades)]);
            SetExp(visit, card, number * 37);
            card.isLock = number % 12 == 0;
            KeepCard(visit, card);
        }
    }
}

void AddCards(Rules& rules) {
    rules.ForShowcase(ShowCards);
    rules.On(CardInventoryCommand::getCardList, [](Visit& visit) { return visit.All(cards); });
    rules.On(CardInventoryCommand::lockCard, [](Visit& visit, int64_t card) { Lock(visit, card, true); });
    rules.On(CardInventoryCommand::unlockCard, [](Visit& visit, int64_t card) { Lock(visit, card, false); });
    rules.On(CardInventoryCommand::favoriteCard,
             [](Visit& visit, int64_t card) { visit.player.favoriteCard = MyCard(visit, card); });
    rules.On(CardInventoryCommand::multiEquip, Equip);
    rules.On(CardInventoryCommand::equip, [](Visit& visit, int64_t id) {
        Demand(!MyCard(visit, id).isEquip, ResponseCode::ALREADY_EQUIPPED_CARD);
        Equip(visit, {id});
    });
    rules.On(CardInventoryCommand::unequip, [](Visit& visit, int64_t id) {
        CardEntity card = MyCard(visit, id);
        card.isEquip = false;
        KeepCard(visit, card);
    });
}

}
