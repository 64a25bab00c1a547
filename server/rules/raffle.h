#pragma once
#include "rules.h"

namespace velmorine::server {

// Draws the raffles that are over, and puts what the player has won into his message box.
void DeliverPrizes(Visit& visit);

}
