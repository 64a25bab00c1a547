#pragma once
#include "records/enums.h"

#include <cstdint>
#include <vector>

namespace velmorine {

// A card that belongs to the player.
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
    static void Fields(auto& f) {
        using T = CardEntity;
        f("objectID", &T::objectId), f("cardID", &T::card), f("grade", &T::grade), f("level", &T::level);
        f("exp", &T::exp), f("energy", &T::energy), f("score", &T::score), f("isEquip", &T::isEquip);
        f("isLock", &T::isLock), f("growthType", &T::growthType);
        f("isSpecialEffectEnable", &T::isSpecialEffectEnable), f("specialEffectPower", &T::specialEffectPower);
        f("totalExtScore", &T::totalExtScore), f("totalExtEnergy", &T::totalExtEnergy);
    }
};
inline int64_t KeyOf(const CardEntity& row) { return row.objectId; }

// The result of levelling up or upgrading a card.
struct CardIntensify {
    std::vector<int32_t> intensifyResult;
    CardEntity card;
    static void Fields(auto& f) {
        using T = CardIntensify;
        f("intensifyResult", &T::intensifyResult), f("card", &T::card);
    }
};

// A unit of five cards that are used together in a song. Empty slots are 0.
struct UnitEntity {
    int64_t objectId = 0;
    int32_t unitNo = 0;
    int64_t cardID0 = 0, cardID1 = 0, cardID2 = 0, cardID3 = 0, cardID4 = 0;  // object ids
    static void Fields(auto& f) {
        using T = UnitEntity;
        f("objectID", &T::objectId), f("unitNo", &T::unitNo), f("cardID0", &T::cardID0), f("cardID1", &T::cardID1);
        f("cardID2", &T::cardID2), f("cardID3", &T::cardID3), f("cardID4", &T::cardID4);
    }
};
inline int64_t KeyOf(const UnitEntity& row) { return row.objectId; }

struct Friendship {
    int16_t artistID = 0, level = 0, friendship = 0;
    static void Fields(auto& f) {
        using T = Friendship;
        f("artistID", &T::artistID), f("level", &T::level), f("friendship", &T::friendship);
    }
};

}
