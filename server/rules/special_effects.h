#pragma once
#include "player.h"
#include "records/asset/enums.h"

// Special effects of cards, which only apply while an event links the card to the song.
namespace velmorine::server {

std::vector<CardEntity> GetUnitCards(RequestContext& context, int unitNo);

// Returns the total bonus of the cards for this song, in percent. Effects of the type ITEM only apply to the items that
// they list.
float SpecialEffectBonus(const RequestContext& context, const std::vector<CardEntity>& unitCards, int16_t music,
                         SpecialEffectType type, ItemCategory item = ItemCategory::None);

}
