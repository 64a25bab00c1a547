#pragma once
#include "music.h"

namespace velmorine::server {

bool IsTitleJackOn(const Content& content, int64_t now);
void NoteTitleJack(Visit& visit, const Played& play);  // a play that has ended
void DeliverRacePrizes(Visit& visit);                  // to who has sung, but did not come to hear who has won
bool HasTakenSides(Visit& visit);  // in a race that goes on: he stays with his favourite until its end

}
