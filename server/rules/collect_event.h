#pragma once
#include "rules.h"

namespace velmorine::server {

// Adds the event items collected in a song to the player's total, plus a bonus of `bonusPercent` percent. Returns the
// number of bonus items. If no event is giving out items, adds nothing and returns 0. Rejects more items than a song of
// this difficulty can contain.
int AddCollectedItems(RequestContext& context, Difficult difficulty, int itemCount, float bonusPercent);

}
