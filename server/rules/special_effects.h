#pragma once
#include "player.h"
#include "records/asset/enums.h"

// What cards can do beyond their values, while an event joins them to a song.
namespace velmorine::server {

std::vector<CardEntity> SingingCards(Visit& visit, int unitNo);

// How much they add to a play of this song, in percent. Effects of the type ITEM only add to the items that they name.
float SpecialEffectOf(const Visit& visit, const std::vector<CardEntity>& singing, int16_t music, SpecialEffectType type,
                      ItemCategory item = ItemCategory::None);

}
