#pragma once
#include "state/cards/card.h"

#include <unordered_map>

namespace velmorine {

// A player's cards, in the order in which they were added. Cards can be looked up by id.
class CardMap {
public:
    CardRef Find(int64_t cardId) const;  // null if the player has no card with this id
    void Put(CardRef card);              // replaces any card with the same id
    void Remove(int64_t cardId);
    void Clear() { cards_.clear(), index_.clear(); }
    size_t size() const { return cards_.size(); }
    auto begin() const { return cards_.begin(); }
    auto end() const { return cards_.end(); }

private:
    CardList cards_;
    std::unordered_map<int64_t, size_t> index_;
};

}
