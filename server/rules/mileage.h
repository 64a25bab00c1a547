#pragma once
#include "player.h"

namespace velmorine::server {

void EarnMileage(RequestContext& context, int amount);  // adds to the weekly and the total mileage

}
