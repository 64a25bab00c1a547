#pragma once
#include "player.h"

namespace velmorine::server {

void EarnMileage(Visit& visit, int amount);  // for the current week, and in total

}
