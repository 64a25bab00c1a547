#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// A card skill that can be activated during a song.
struct SkillData : IAsset {
    TextId localName = 0;          // contains one "{0}"
    TextId UpgradeLocalName = 0;   // contains one "{0}"
    int16_t activatePeriod = 0;    // seconds between attempts to activate the skill
    int16_t activatePercent = 0;   // chance of success for each attempt
    int16_t activateDuration = 0;  // seconds
    int16_t skillProduction = 0;
    SkillType skillEffectType{};
    NumberList effectValue1, effectValue2, effectValue3;
    static void Fields(auto& f) {
        using T = SkillData;
        IAsset::Fields(f);
        f("localName", &T::localName), f("UpgradeLocalName", &T::UpgradeLocalName);
        f("activatePeriod", &T::activatePeriod), f("activatePercent", &T::activatePercent);
        f("activateDuration", &T::activateDuration), f("skillProduction", &T::skillProduction);
        f("skillEffectType", &T::skillEffectType), f("effectValue1", &T::effectValue1);
        f("effectValue2", &T::effectValue2), f("effectValue3", &T::effectValue3);
    }
};

// A special effect that cards can have.
struct SpecialEffect : IAsset {
    SpecialEffectType type{};
    float a = 0;  // strength in percent on a grade A card
    float b = 0, c = 0, s = 0, r = 0;
    NumberList item;  // ItemCategory numbers
    static void Fields(auto& f) {
        using T = SpecialEffect;
        IAsset::Fields(f);
        f("type", &T::type), f("a", &T::a), f("b", &T::b), f("c", &T::c), f("s", &T::s), f("r", &T::r);
        f("item", &T::item);
    }
};

// An event during which some cards have special effects in some songs.
struct SpecialEffectEventData : IAsset64, ITiming {
    bool isEnable = false;
    TextId localName = 0;
    NumberList musicID, cardID;
    static void Fields(auto& f) {
        using T = SpecialEffectEventData;
        IAsset64::Fields(f);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt), f("isEnable", &T::isEnable);
        f("localName", &T::localName), f("musicID", &T::musicID), f("cardID", &T::cardID);
    }
};

}
