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
        using Self = CardEntity;
        visit("objectID", &Self::objectId), visit("cardID", &Self::card), visit("grade", &Self::grade);
        visit("level", &Self::level), visit("exp", &Self::exp), visit("energy", &Self::energy);
        visit("score", &Self::score), visit("isEquip", &Self::isEquip), visit("isLock", &Self::isLock);
        visit("growthType", &Self::growthType), visit("isSpecialEffectEnable", &Self::isSpecialEffectEnable);
        visit("specialEffectPower", &Self::specialEffectPower), visit("totalExtScore", &Self::totalExtScore);
        visit("totalExtEnergy", &Self::totalExtEnergy);
    }
};
inline int64_t KeyOf(const CardEntity& row) { return row.objectId; }

// The result of levelling up or upgrading a card.
struct CardIntensify {
    std::vector<int32_t> intensifyResult;
    CardEntity card;
    static void VisitFields(auto& visit) {
        using Self = CardIntensify;
        visit("intensifyResult", &Self::intensifyResult), visit("card", &Self::card);
    }
};

// A unit: up to five cards that the player uses together in a song. Empty slots are 0.
struct UnitEntity {
    int64_t objectId = 0;
    int32_t unitNo = 0;
    int64_t cardID0 = 0, cardID1 = 0, cardID2 = 0, cardID3 = 0, cardID4 = 0;  // object ids of the cards
    static void VisitFields(auto& visit) {
        using Self = UnitEntity;
        visit("objectID", &Self::objectId), visit("unitNo", &Self::unitNo), visit("cardID0", &Self::cardID0);
        visit("cardID1", &Self::cardID1), visit("cardID2", &Self::cardID2), visit("cardID3", &Self::cardID3);
        visit("cardID4", &Self::cardID4);
    }
};
inline int64_t KeyOf(const UnitEntity& row) { return row.objectId; }

struct Friendship {
    int16_t artistID = 0, level = 0, friendship = 0;
    static void VisitFields(auto& visit) {
        using Self = Friendship;
        visit("artistID", &Self::artistID), visit("level", &Self::level), visit("friendship", &Self::friendship);
    }
};

}
