#pragma once
#include "state/cards/card_map.h"

#include <array>

namespace velmorine {

// Five cards that play together. Copies are edited; what the server has stays in InventoryControl.
class Unit {
public:
    static constexpr int unitCount = 5;
    Unit(UnitEntity entity, const CardMap& cards);

    UnitEntity Entity;
    int Power = 0, Health = 0;
    std::array<CardRef, unitCount> cards;  // null where it is empty

    int64_t ObjectId() const { return Entity.objectId; }
    int unitNo() const { return Entity.unitNo; }
    bool Contains(const Card& card) const;
    bool IsEmpty() const;
    void UpdateStatus();          // Power and Health
    UnitEntity ToEntity() const;  // with the cards that are in it now
};

}
