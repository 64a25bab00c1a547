/*
 * Finds the cards of a unit and adds up the bonuses that their special effects give for a song.
 * Callers fetch the cards once with GetUnitCards() and can then ask SpecialEffectBonus() for
 * several effect types. Both depend only on the tables, the player's cards and the current time.
 */
#include "special_effects.h"

#include "cards.h"
#include "records/asset/lists.h"
#include "records/growth/special_effects.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<SpecialEffect> specialEffectSheet{"specialeffect"};
constexpr Sheet<SpecialEffectEventData> specialEffectEventSheet{"specialeffecteventdata"};

bool Contains(const NumberList& list, int16_t code) { return std::ranges::count(ReadCodes(list), code) > 0; }

bool HasEffectEvent(const RequestContext& context, int16_t songCode, int16_t cardCode) {
    return std::ranges::any_of(context.content.Rows(specialEffectEventSheet), [&](const SpecialEffectEventData& event) {
        return IsActive(event, context.now) && Contains(event.musicID, songCode) && Contains(event.cardID, cardCode);
    });
}

}

std::vector<CardEntity> GetUnitCards(RequestContext& context, int unitNo) {
    std::vector<CardEntity> unitCards;
    // Cards keep their slot order. Slots without an existing card are left out, and an unknown
    // unit gives an empty list, hence no bonus.
    for (const UnitEntity& unit : context.All(units))
        if (unit.unitNo == unitNo)
            for (const int64_t id : {unit.cardID0, unit.cardID1, unit.cardID2, unit.cardID3, unit.cardID4})
                if (const auto card = context.Get(cards, id)) unitCards.push_back(*card);
    return unitCards;
}

float SpecialEffectBonus(const RequestContext& context, const std::vector<CardEntity>& unitCards, int16_t songCode,
                         SpecialEffectType type, ItemCategory item) {
    float bonusPercent = 0;
    for (const CardEntity& card : unitCards) {
        const CardData* design = context.content.Find(cardDesignSheet, card.card);
        // Events list card designs, not owned cards. Several matching events still count a card's
        // effects just once.
        if (!design || !HasEffectEvent(context, songCode, card.card)) continue;
        for (const auto& code : {design->specialEffectID0, design->specialEffectID1, design->specialEffectID2})
            if (const SpecialEffect* effect = code ? context.content.Find(specialEffectSheet, *code) : nullptr)
                if (effect->type == type && (type != SpecialEffectType::ITEM || Contains(effect->item, int16_t(item))))
                    bonusPercent += StrengthOf(*effect, card.grade).value_or(0);
    }
    // Percentages add up and don't multiply: 5 and 10 give 15.
    return bonusPercent;
}

}
