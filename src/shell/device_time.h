#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// What the clock of the player's device shows, in the place where he lives. What counts in days of his own, such as
// what he has seen today, is judged by it; all else by TimeControl.
DateTime DeviceTime();

}
