#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventOn(int64_t now);
void NoteRankingEvent(RequestContext& context, const Played& play);  // counts a finished song
void DeliverRankingPrizes(RequestContext& context);  // sends rewards of past seasons that weren't collected

}
