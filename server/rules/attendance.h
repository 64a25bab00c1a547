#pragma once
#include "rules.h"

namespace velmorine::server {

// Starts a special calendar for players who return after a long absence. Must be called before `lastLogin` is updated.
void UpdateComebackCalendar(RequestContext& context);
bool IsComebackActive(RequestContext& context);  // whether the calendar for returning players is still running

}
