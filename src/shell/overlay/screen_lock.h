#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when something covers the screen (true) or stops covering it (false). The key is that overlay's
// SCREEN_LOCK constant.
using ScreenLock = BroadcastTunnel<int, bool>;

}
