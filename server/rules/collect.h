#pragma once
#include "rules.h"

namespace velmorine::server {

// Adds the items collected in a song to the player's items for the collect event, plus a bonus of `percent`. Rejects
// amounts that the song can't contain. Returns the bonus.
int CollectItems(RequestContext& context, Difficult difficulty, int items, float percent);

}
