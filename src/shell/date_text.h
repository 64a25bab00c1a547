#pragma once
#include "foundation/time/date_time.h"

#include <string>

namespace velmorine {

std::string FormatDate(DateTime date);  // formats the date for the player's language, such as "2021/4/1" for English

}
