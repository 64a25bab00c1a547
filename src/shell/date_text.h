#pragma once
#include "foundation/time/date_time.h"

#include <string>

namespace velmorine {

std::string DateText(DateTime day);  // in the format of the player's language

}
