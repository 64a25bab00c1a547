#pragma once
#include "rules.h"

namespace velmorine::server {

// Draws the winners of finished raffles, and sends the player's prizes to the message box.
void DeliverRafflePrizes(RequestContext& context);

}
