#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// A card skill, which activates by chance during a song.
struct SkillData : IAsset {
    // In both texts, "{0}" is replaced with the strength of the effect.
    TextId localName = 0;
    TextId UpgradeLocalName = 0;
    int16_t activatePeriod = 0;    // seconds from a failed attempt, or the end of the effect, to the next attempt
    int16_t activatePercent = 0;   // success rate of each attempt, in percent
    int16_t activateDuration = 0;  // duration of the effect in seconds; also the delay before the first attempt
    int16_t skillProduction = 0;
    SkillType skillEffectType{};
    NumberList effectValue1, effectValue2, effectValue3;
    static void VisitFields(auto& visit) {
        using Self = SkillData;
        IAsset::VisitFields(visit);
        visit("localName", &Self::localName), visit("UpgradeLocalName", &Self::UpgradeLocalName);
        visit("activatePeriod", &Self::activatePeriod), visit("activatePercent", &Self::activatePercent);
        visit("activateDuration", &Self::activateDuration), visit("skillProduction", &Self::skillProduction);
        visit("skillEffectType", &Self::skillEffectType), visit("effectValue1", &Self::effectValue1);
        visit("effectValue2", &Self::effectValue2), visit("effectValue3", &Self::effectValue3);
    }
};

struct SpecialEffect : IAsset {
    SpecialEffectType type{};
    float a = 0;  // strength for cards of grade A, in percent
    float b = 0, c = 0, s = 0, r = 0;
    NumberList item;  // ItemCategory numbers of the rewards that an ITEM effect increases
    static void VisitFields(auto& visit) {
        using Self = SpecialEffect;
        IAsset::VisitFields(visit);
        visit("type", &Self::type), visit("a", &Self::a), visit("b", &Self::b), visit("c", &Self::c);
        visit("s", &Self::s), visit("r", &Self::r), visit("item", &Self::item);
    }
};

// An event that enables the special effects of certain cards in certain songs.
struct SpecialEffectEventData : IAsset64, ITiming {
    bool isEnable = false;
    TextId localName = 0;
    NumberList musicID, cardID;
    static void VisitFields(auto& visit) {
        using Self = SpecialEffectEventData;
        IAsset64::VisitFields(visit);
        visit("startAt", &Self::timeStartAt), visit("endAt", &Self::timeEndAt), visit("isEnable", &Self::isEnable);
        visit("localName", &Self::localName), visit("musicID", &Self::musicID), visit("cardID", &Self::cardID);
    }
};

}
