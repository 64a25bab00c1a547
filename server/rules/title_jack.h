#pragma once
#include "music.h"

namespace velmorine::server {

bool IsTitleJackOn(const Content& content, int64_t now);
void NoteTitleJack(Visit& visit, const Played& play);  // counts a finished song
void DeliverRacePrizes(Visit& visit);                  // for players who took part but missed the result
bool HasTakenSides(Visit& visit);  // whether a running race prevents the player from changing to another member

}
