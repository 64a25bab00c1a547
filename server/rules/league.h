#pragma once
#include "music.h"

namespace velmorine::server {

// Adds a finished song to the player's league results for the current week.
void AddLeagueScore(RequestContext& context, const PlayResult& play, int unitNo);
void DeliverLeagueRewards(RequestContext& context);  // sends the player rewards that weren't collected in time

}
