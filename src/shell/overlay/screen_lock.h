#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Tells listeners when an overlay appears (true) or disappears (false). The key is the overlay's constant SCREEN_LOCK.
using ScreenLock = BroadcastTunnel<int, bool>;

}
