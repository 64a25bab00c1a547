/*
 * Stores the cards in a list and maps each id to its position there, so both have to change
 * together.
 */
#include "state/cards/card_map.h"

namespace velmorine {

CardRef CardMap::Find(int64_t cardId) const {
    const auto found = index_.find(cardId);
    return found == index_.end() ? nullptr : cards_[found->second];
}

void CardMap::Put(CardRef card) {
    const auto [entry, isNew] = index_.try_emplace(card->ObjectId(), cards_.size());
    if (isNew) cards_.push_back(std::move(card));
    else cards_[entry->second] = std::move(card);
}

void CardMap::Remove(int64_t cardId) {
    const auto found = index_.find(cardId);
    if (found == index_.end()) return;
    const size_t position = found->second;
    index_.erase(found);
    cards_.erase(cards_.begin() + position);
    // Cards behind the gap moved forward by one: removing position 1 of 4 rewrites the entries for
    // the last two.
    for (size_t i = position; i < cards_.size(); ++i) index_[cards_[i]->ObjectId()] = i;
}

}
