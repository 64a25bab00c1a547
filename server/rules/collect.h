#pragma once
#include "rules.h"

namespace velmorine::server {

// Adds the event items collected in a song to the player's total, plus a bonus of `percent`, if an event is currently
// giving out such items. Returns the bonus. Rejects the request if a song of this difficulty can't contain so many.
int AddCollectedItems(RequestContext& context, Difficult difficulty, int items, float percent);

}
