#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// Returns the device's local time, which the player can change. Use it for things that follow the player's own day,
// such as "don't show again today". Otherwise, prefer TimeControl.
DateTime DeviceTime();

}
