#pragma once
#include "music.h"

namespace velmorine::server {

bool IsTitleJackRunning(const Content& content, int64_t now);
void AddTitleJackPoints(RequestContext& context, const PlayResult& play);  // only the race's song earns points
// Sends the player's uncollected rewards for earlier races in which they earned points.
void DeliverRaceRewards(RequestContext& context);
// Whether the player must keep a profile picture of the same member, because they have earned points in the running
// race.
bool IsFavoriteMemberLocked(RequestContext& context);

}
