#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// The local time of the player's device. Use it only for what depends on the player's own day, such as what they have
// already seen today, and TimeControl for everything else.
DateTime DeviceTime();

}
