#pragma once
#include "records/enums.h"

#include <cstdint>
#include <vector>

namespace velmorine {

// A card owned by the player.
struct CardEntity {
    int64_t objectId = 0;
    int16_t card = 0;  // code of the CardData row
    CardGrade grade{};
    int32_t level = 0, exp = 0, energy = 0, score = 0;
    bool isEquip = false, isLock = false;
    int16_t growthType = 0;
    bool isSpecialEffectEnable = false;
    float specialEffectPower = 0;
    int32_t totalExtScore = 0, totalExtEnergy = 0;  // bonuses on top of `score` and `energy`
    static void Fields(auto& field) {
        using T = CardEntity;
        field("objectID", &T::objectId), field("cardID", &T::card), field("grade", &T::grade);
        field("level", &T::level), field("exp", &T::exp), field("energy", &T::energy), field("score", &T::score);
        field("isEquip", &T::isEquip), field("isLock", &T::isLock), field("growthType", &T::growthType);
        field("isSpecialEffectEnable", &T::isSpecialEffectEnable), field("specialEffectPower", &T::specialEffectPower);
        field("totalExtScore", &T::totalExtScore), field("totalExtEnergy", &T::totalExtEnergy);
    }
};
inline int64_t KeyOf(const CardEntity& row) { return row.objectId; }

// The result of levelling up or upgrading a card.
struct CardIntensify {
    std::vector<int32_t> intensifyResult;
    CardEntity card;
    static void Fields(auto& field) {
        using T = CardIntensify;
        field("intensifyResult", &T::intensifyResult), field("card", &T::card);
    }
};

// A unit: five cards that the player uses together in a song. Empty slots are 0.
struct UnitEntity {
    int64_t objectId = 0;
    int32_t unitNo = 0;
    int64_t cardID0 = 0, cardID1 = 0, cardID2 = 0, cardID3 = 0, cardID4 = 0;  // object ids of the five cards
    static void Fields(auto& field) {
        using T = UnitEntity;
        field("objectID", &T::objectId), field("unitNo", &T::unitNo), field("cardID0", &T::cardID0);
        field("cardID1", &T::cardID1), field("cardID2", &T::cardID2), field("cardID3", &T::cardID3);
        field("cardID4", &T::cardID4);
    }
};
inline int64_t KeyOf(const UnitEntity& row) { return row.objectId; }

struct Friendship {
    int16_t artistID = 0, level = 0, friendship = 0;
    static void Fields(auto& field) {
        using T = Friendship;
        field("artistID", &T::artistID), field("level", &T::level), field("friendship", &T::friendship);
    }
};

}
