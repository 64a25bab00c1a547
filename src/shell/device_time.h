#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// Returns the device's local time. Use it only for what depends on the player's own day, such as "don't show again
// today". Use TimeControl for everything else.
DateTime DeviceTime();

}
