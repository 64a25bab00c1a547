#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventOn(int64_t now);
void AddRankingEventScore(RequestContext& context, const PlayResult& play);  // counts a finished song
void DeliverRankingPrizes(RequestContext& context);  // sends rewards of past seasons that weren't collected

}
