#pragma once
#include "rules.h"

namespace velmorine::server {

// Adds the event items collected in a song to the player's total, plus a bonus of `bonusPercent`, if an event is
// currently giving out such items. Returns the bonus. Rejects more items than a song of this difficulty can contain.
int AddCollectedItems(RequestContext& context, Difficult difficulty, int itemCount, float bonusPercent);

}
