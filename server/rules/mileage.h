#pragma once
#include "player.h"

namespace velmorine::server {

void EarnMileage(Visit& visit, int amount);  // counted for the week, and for ever

}
