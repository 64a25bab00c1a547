#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// Returns the device's local time, which the player can change. Only use it for the player's own day, such as "don't
// show again today". For everything else, use TimeControl.
DateTime DeviceTime();

}
