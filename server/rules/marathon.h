#pragma once
#include "music.h"
#include "records/entity/rewards.h"

namespace velmorine::server {

// Switches the player's ticket counter to the current marathon, because tickets don't carry over from one marathon to
// the next.
void RestoreMarathonTickets(RequestContext& context);

void DeliverMarathonRewards(RequestContext& context);  // sends the player rewards that weren't collected in time

// Adds the points for a finished song, if a marathon is running. Returns them for the result screen, or std::nullopt if
// it shouldn't show any.
std::optional<MarathonEventParameters> AddMarathonPoints(RequestContext& context, const PlayResult& play);

}
