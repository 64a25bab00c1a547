#pragma once
#include "foundation/time/date_time.h"

namespace velmorine {

// The local time of the player's device. Use it only for what is tied to the player's own day, such as which messages
// they have already seen today. Use TimeControl for everything else.
DateTime DeviceTime();

}
