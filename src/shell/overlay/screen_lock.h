#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when something, such as an overlay, starts (true) or stops (false) covering the screen. The key is
// the SCREEN_LOCK constant of its class.
using ScreenLock = BroadcastTunnel<int, bool>;

}
