#pragma once
#include "music.h"

namespace velmorine::server {

bool IsTitleJackOn(const Content& content, int64_t now);
void AddTitleJackPoints(RequestContext& context, const PlayResult& play);  // counts a finished song
void DeliverRacePrizes(RequestContext& context);  // for players who took part but missed the result
bool IsMemberLocked(
    RequestContext& context);  // whether a running race prevents the player from changing to another member

}
