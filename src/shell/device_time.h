#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// Returns the device's local time, which the player can change. Meant for the player's own day, as in "don't show again
// today". Prefer TimeControl for everything else.
DateTime DeviceTime();

}
