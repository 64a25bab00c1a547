#pragma once
#include "rules.h"

namespace velmorine::server {

// Starts a special reward calendar if the player returns after a long absence. Call this before updating `lastLogin`,
// because the old value shows how long the player was away.
void UpdateComebackCalendar(RequestContext& context);
bool IsComebackActive(RequestContext& context);  // whether the player has the calendar for returning players

}
