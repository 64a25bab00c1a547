#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when an overlay covers the screen (true) or disappears (false). The key is the overlay's
// SCREEN_LOCK constant.
using ScreenLock = BroadcastTunnel<int, bool>;

}
