#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// A card skill that can be activated during a song.
struct SkillData : IAsset {
    TextId localName = 0;          // "{0}" is replaced by the effect's strength
    TextId UpgradeLocalName = 0;   // "{0}" is replaced by the effect's strength, too
    int16_t activatePeriod = 0;    // seconds until the next attempt, after a failure or the end of the effect
    int16_t activatePercent = 0;   // success rate of each attempt, in percent
    int16_t activateDuration = 0;  // duration of the effect in seconds; also the delay before the first attempt
    int16_t skillProduction = 0;
    SkillType skillEffectType{};
    NumberList effectValue1, effectValue2, effectValue3;
    static void Fields(auto& field) {
        using T = SkillData;
        IAsset::Fields(field);
        field("localName", &T::localName), field("UpgradeLocalName", &T::UpgradeLocalName);
        field("activatePeriod", &T::activatePeriod), field("activatePercent", &T::activatePercent);
        field("activateDuration", &T::activateDuration), field("skillProduction", &T::skillProduction);
        field("skillEffectType", &T::skillEffectType), field("effectValue1", &T::effectValue1);
        field("effectValue2", &T::effectValue2), field("effectValue3", &T::effectValue3);
    }
};

struct SpecialEffect : IAsset {
    SpecialEffectType type{};
    float a = 0;  // strength in percent for a grade A card
    float b = 0, c = 0, s = 0, r = 0;
    NumberList item;  // ItemCategory numbers
    static void Fields(auto& field) {
        using T = SpecialEffect;
        IAsset::Fields(field);
        field("type", &T::type), field("a", &T::a), field("b", &T::b), field("c", &T::c), field("s", &T::s);
        field("r", &T::r), field("item", &T::item);
    }
};

// An event that enables the special effects of certain cards in certain songs.
struct SpecialEffectEventData : IAsset64, ITiming {
    bool isEnable = false;
    TextId localName = 0;
    NumberList musicID, cardID;
    static void Fields(auto& field) {
        using T = SpecialEffectEventData;
        IAsset64::Fields(field);
        field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt), field("isEnable", &T::isEnable);
        field("localName", &T::localName), field("musicID", &T::musicID), field("cardID", &T::cardID);
    }
};

}
