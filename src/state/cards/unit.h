#pragma once
#include "state/cards/card_map.h"

#include <array>

namespace velmorine {

// Up to five cards that are played together in a song. InventoryControl keeps separate copies of the units for editing.
class Unit {
public:
    static constexpr int unitCount = 5;
    Unit(UnitEntity entity, const CardMap& cards);

    UnitEntity Entity;
    int Power = 0, Health = 0;
    std::array<CardRef, unitCount> cards;  // null for an empty slot

    int64_t ObjectId() const { return Entity.objectId; }
    int unitNo() const { return Entity.unitNo; }
    bool Contains(const Card& card) const;
    bool IsEmpty() const;
    void UpdateStatus();          // recalculates Power and Health
    UnitEntity ToEntity() const;  // returns the unit with its current cards, in the server's format
};

}
