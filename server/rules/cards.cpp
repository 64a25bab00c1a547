/*
 * Lets players lock cards, choose a favorite and equip cards in album teams. The handlers get a
 * copy of a card from RequireCard(), so a change lasts only once SaveCard() has written it back.
 * The player record holds a separate copy of the favorite card, which SaveCard() keeps in step;
 * writing a card without it would leave that copy outdated.
 */
#include "cards.h"

#include "network/command/cards.h"

#include <algorithm>
#include <set>

namespace velmorine::server {
namespace {

void SetLocked(RequestContext& context, int64_t cardId, bool isLocked) {
    CardEntity card = RequireCard(context, cardId);
    card.isLock = isLocked;
    SaveCard(context, card);
}

// Adds cards to album teams. Each album has a team with at most one card per member of the group, so a new card
// replaces the member's previous one.
void EquipCards(RequestContext& context, const std::vector<int64_t>& cardIds) {
    // The list is loaded once and its flags are changed in place, so each ID sees the effect of
    // the IDs before it.
    std::vector<CardEntity> ownedCards = context.All(cards);
    std::set<int64_t> equippedIds;
    for (const int64_t cardId : cardIds) {
        // Rejects a repeated ID. Two different cards of the same album and artist are accepted,
        // and the later one stays equipped.
        Require(equippedIds.insert(cardId).second, ResponseCode::NOT_EXIST_CARD);
        const CardData& equippedDesign = context.RequireRow(cardDesignSheet, RequireCard(context, cardId).card);
        for (CardEntity& card : ownedCards) {
            const CardData* design = context.content.Find(cardDesignSheet, card.card);
            // Owned cards whose design isn't in the tables are skipped and don't make the request
            // fail.
            if (!design || design->album != equippedDesign.album || design->artist != equippedDesign.artist) continue;
            const bool isEquipped = card.objectId == cardId;
            // Only cards whose flag really changes are written.
            if (card.isEquip == isEquipped) continue;
            card.isEquip = isEquipped;
            SaveCard(context, card);
        }
    }
}

}

CardEntity RequireCard(RequestContext& context, int64_t cardId) {
    const auto card = context.Get(cards, cardId);
    Require(card.has_value(), ResponseCode::NOT_EXIST_CARD);
    return *card;
}

void SaveCard(RequestContext& context, const CardEntity& card) {
    context.Put(cards, card.objectId, card);
    auto& favoriteCard = context.player.favoriteCard;
    // Compares object IDs, because a player can own several copies of the same design.
    if (favoriteCard && favoriteCard->objectId == card.objectId) favoriteCard = card;
}

// Gives the demo account two copies of many cards, in various grades and levels. Some are locked.
static void SetUpDemoCards(RequestContext& context) {
    constexpr CardGrade grades[] = {CardGrade::N, CardGrade::C, CardGrade::B, CardGrade::A, CardGrade::S, CardGrade::R};
    int designNumber = 0;
    for (const CardData& design : context.content.Rows(cardDesignSheet)) {
        // Picks every third design. The excluded designs aren't counted, because `||` skips the
        // increment for them.
        if (design.benefitOnly || ++designNumber % 3) continue;
        for (int copy = 0; copy < 2; ++copy) {
            // The first picked design has number 3, so its copies get grades C and B; the next has
            // number 6 and gets B and A.
            CardEntity card = CreateCard(context, design.code, grades[(designNumber / 3 + copy) % std::size(grades)]);
            SetExp(context, card, designNumber * 37);
            // The numbers here are multiples of 3, so this locks every fourth picked design,
            // starting with number 12.
            card.isLock = designNumber % 12 == 0;
            SaveCard(context, card);
        }
    }
}

void AddCardRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoCards);
    rules.AddHandler(CardInventoryCommand::getCardList, [](RequestContext& context) { return context.All(cards); });
    rules.AddHandler(CardInventoryCommand::lockCard,
                     [](RequestContext& context, int64_t cardId) { SetLocked(context, cardId, true); });
    rules.AddHandler(CardInventoryCommand::unlockCard,
                     [](RequestContext& context, int64_t cardId) { SetLocked(context, cardId, false); });
    rules.AddHandler(CardInventoryCommand::favoriteCard, [](RequestContext& context, int64_t cardId) {
        context.player.favoriteCard = RequireCard(context, cardId);
    });
    rules.AddHandler(CardInventoryCommand::multiEquip, EquipCards);
    rules.AddHandler(CardInventoryCommand::equip, [](RequestContext& context, int64_t cardId) {
        // EquipCards() accepts a card that is already equipped, so this command has to check for
        // it beforehand.
        Require(!RequireCard(context, cardId).isEquip, ResponseCode::ALREADY_EQUIPPED_CARD);
        EquipCards(context, {cardId});
    });
    rules.AddHandler(CardInventoryCommand::unequip, [](RequestContext& context, int64_t cardId) {
        CardEntity card = RequireCard(context, cardId);
        card.isEquip = false;
        SaveCard(context, card);
    });
}

}
