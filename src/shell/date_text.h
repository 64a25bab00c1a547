#pragma once
#include "foundation/time/date_time.h"

#include <string>

namespace velmorine {

std::string FormatDate(DateTime date);  // returns the date in the usual format of the player's language

}
