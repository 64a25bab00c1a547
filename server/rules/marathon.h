#pragma once
#include "music.h"
#include "records/entity/rewards.h"

namespace velmorine::server {

// Restores the player's tickets for the current marathon.
void RestoreMarathonTickets(RequestContext& context);

void DeliverMarathonRewards(RequestContext& context);  // sends rewards that weren't collected in time

// Counts a finished song for the current marathon. Returns the earned points if the game should show them.
std::optional<MarathonEventParameters> AddMarathonPoints(RequestContext& context, const PlayResult& play);

}
