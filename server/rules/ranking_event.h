#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventRunning(int64_t now);
void AddRankingEventScore(RequestContext& context, const PlayResult& play);  // counts a finished song
void DeliverRankingRewards(RequestContext& context);  // sends rewards of past seasons that weren't collected

}
