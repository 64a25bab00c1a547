#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventOn(int64_t now);
void NoteRankingEvent(Visit& visit, const Played& play);  // a play that has ended
void DeliverRankingPrizes(Visit& visit);                  // of a season that is over, if nobody took them in time

}
