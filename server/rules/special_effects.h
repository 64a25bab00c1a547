#pragma once
#include "player.h"
#include "records/asset/enums.h"

// Special effects of cards. They only apply during events that list both the card and the song.
namespace velmorine::server {

std::vector<CardEntity> GetUnitCards(RequestContext& context, int unitNo);

// Returns the cards' total bonus for this song, in percent. Effects of the type ITEM only count if they list `item`.
float SpecialEffectBonus(const RequestContext& context, const std::vector<CardEntity>& unitCards, int16_t songCode,
                         SpecialEffectType type, ItemCategory item = ItemCategory::None);

}
