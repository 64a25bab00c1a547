#pragma once
#include "rules.h"

namespace velmorine::server {

// Adds the event items collected in a song to the player's total, plus a bonus of `percent`. Rejects amounts that the
// song can't contain. Returns the bonus.
int CollectItems(RequestContext& context, Difficult difficulty, int items, float percent);

}
