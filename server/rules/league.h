#pragma once
#include "music.h"

namespace velmorine::server {

void AddLeagueScore(RequestContext& context, const PlayResult& play,
                    int unitNo);                    // counts a finished song for the current week
void DeliverLeaguePrizes(RequestContext& context);  // sends rewards that weren't collected in time

}
