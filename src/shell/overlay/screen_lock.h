#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when something such as a popup or an overlay appears (true) or disappears (false). The key is the
// constant SCREEN_LOCK of its class.
using ScreenLock = BroadcastTunnel<int, bool>;

}
