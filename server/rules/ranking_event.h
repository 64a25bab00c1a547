#pragma once
#include "music.h"

namespace velmorine::server {

bool IsRankingEventRunning(int64_t now);
void AddRankingEventScore(RequestContext& context, const PlayResult& play);  // updates the player's total score
void DeliverRankingRewards(RequestContext& context);  // sends uncollected rewards of past seasons

}
