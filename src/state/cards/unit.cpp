/*
 * Converts a unit between the server's five card id fields and references to owned cards, and sums
 * up the cards' values.
 */
#include "state/cards/unit.h"

#include <algorithm>

namespace velmorine {

static constexpr int64_t UnitEntity::* cardFields[Unit::unitCount] = {
    &UnitEntity::cardID0, &UnitEntity::cardID1, &UnitEntity::cardID2, &UnitEntity::cardID3, &UnitEntity::cardID4};

Unit::Unit(UnitEntity entity, const CardMap& ownedCards) : Entity(entity) {
    for (int i = 0; i < unitCount; ++i) {
        CardRef card = ownedCards.Find(Entity.*cardFields[i]);
        // Unknown cards and repeats leave their slot empty: with the ids 7, 7, 9, slot 1 stays
        // null.
        if (card && !Contains(*card)) cards[i] = std::move(card);
    }
    UpdateStatus();
}

bool Unit::Contains(const Card& card) const {
    return std::ranges::any_of(cards, [&](auto& slot) { return slot && slot->ObjectId() == card.ObjectId(); });
}
bool Unit::IsEmpty() const { return std::ranges::count(cards, nullptr) == unitCount; }

// The sums are stored, so this must be called again after a change to the cards.
void Unit::UpdateStatus() {
    Power = Health = 0;
    for (auto& card : cards)
        if (card) Power += card->SumScore(), Health += card->SumEnergy();
}

UnitEntity Unit::ToEntity() const {
    UnitEntity entity = Entity;
    for (int i = 0; i < unitCount; ++i) entity.*cardFields[i] = cards[i] ? cards[i]->ObjectId() : 0;
    return entity;
}

}
