#pragma once
#include "rules.h"

namespace velmorine::server {

// Starts a membership of `dayCount` days. `firstDayCode` is the row of its first day in the table membershipdata.
// Rejects the request if another membership of the same product group is still running.
void StartMembership(RequestContext& context, int16_t productGroup, int16_t firstDayCode, int dayCount);

}
