#pragma once
#include "foundation/time/date_time.h"

#include <string>

namespace velmorine {

std::string DateText(DateTime day);  // formatted for the player's language

}
