#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventOn(int64_t now);
void NoteRankingEvent(Visit& visit, const Played& play);  // counts a finished song
void DeliverRankingPrizes(Visit& visit);                  // sends rewards of past seasons that weren't collected

}
