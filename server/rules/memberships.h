#pragma once
#include "rules.h"

namespace velmorine::server {

// From now on, for so many days. `firstDay` is a row of membershipdata. Refuses if one of this group goes on.
void StartMembership(Visit& visit, int16_t productGroup, int16_t firstDay, int count);

}
