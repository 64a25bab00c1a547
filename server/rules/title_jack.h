#pragma once
#include "music.h"

namespace velmorine::server {

bool IsTitleJackRunning(const Content& content, int64_t now);
void AddTitleJackPoints(RequestContext& context, const PlayResult& play);  // counts a finished song
void DeliverRaceRewards(RequestContext& context);  // sends the reward to players who took part but missed the result
// Whether a running race prevents the player from switching to another member's profile picture.
bool IsMemberLocked(RequestContext& context);

}
