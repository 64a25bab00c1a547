#pragma once
#include "rules.h"

namespace velmorine::server {

// Settles finished raffles that the player has entered: draws the winners, unless this has already been done, and sends
// the player any prizes.
void DeliverRafflePrizes(RequestContext& context);

}
