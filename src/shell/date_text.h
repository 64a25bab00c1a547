#pragma once
#include "foundation/time/date_time.h"

#include <string>

namespace velmorine {

std::string DateText(DateTime day);  // as it is written in the player's language

}
