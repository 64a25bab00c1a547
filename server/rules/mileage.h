#pragma once
#include "player.h"

namespace velmorine::server {

void EarnMileage(RequestContext& context, int amount);  // for the current week, and in total

}
