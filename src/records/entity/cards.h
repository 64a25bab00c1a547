#pragma once
#include "records/enums.h"

#include <cstdint>
#include <vector>

namespace velmorine {

// A player's copy of a card.
struct CardEntity {
    int64_t objectId = 0;
    int16_t card = 0;  // code of the CardData row
    CardGrade grade{};
    int32_t level = 0, exp = 0, energy = 0, score = 0;
    bool isEquip = false, isLock = false;
    int16_t growthType = 0;
    bool isSpecialEffectEnable = false;
    float specialEffectPower = 0;
    int32_t totalExtScore = 0, totalExtEnergy = 0;  // bonuses from the card book, not included in `score` and `energy`
    static void VisitFields(auto& visit) {
        using T = CardEntity;
        visit("objectID", &T::objectId), visit("cardID", &T::card), visit("grade", &T::grade);
        visit("level", &T::level), visit("exp", &T::exp), visit("energy", &T::energy), visit("score", &T::score);
        visit("isEquip", &T::isEquip), visit("isLock", &T::isLock), visit("growthType", &T::growthType);
        visit("isSpecialEffectEnable", &T::isSpecialEffectEnable), visit("specialEffectPower", &T::specialEffectPower);
        visit("totalExtScore", &T::totalExtScore), visit("totalExtEnergy", &T::totalExtEnergy);
    }
};
inline int64_t KeyOf(const CardEntity& row) { return row.objectId; }

// The result of levelling up or upgrading a card.
struct CardIntensify {
    std::vector<int32_t> intensifyResult;
    CardEntity card;
    static void VisitFields(auto& visit) {
        using T = CardIntensify;
        visit("intensifyResult", &T::intensifyResult), visit("card", &T::card);
    }
};

// A unit: up to five cards that the player uses together in a song. Empty slots are 0.
struct UnitEntity {
    int64_t objectId = 0;
    int32_t unitNo = 0;
    int64_t cardID0 = 0, cardID1 = 0, cardID2 = 0, cardID3 = 0, cardID4 = 0;  // object ids of the cards
    static void VisitFields(auto& visit) {
        using T = UnitEntity;
        visit("objectID", &T::objectId), visit("unitNo", &T::unitNo), visit("cardID0", &T::cardID0);
        visit("cardID1", &T::cardID1), visit("cardID2", &T::cardID2), visit("cardID3", &T::cardID3);
        visit("cardID4", &T::cardID4);
    }
};
inline int64_t KeyOf(const UnitEntity& row) { return row.objectId; }

struct Friendship {
    int16_t artistID = 0, level = 0, friendship = 0;
    static void VisitFields(auto& visit) {
        using T = Friendship;
        visit("artistID", &T::artistID), visit("level", &T::level), visit("friendship", &T::friendship);
    }
};

}
