#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// Notifies listeners when, for example, Fade starts (true) or stops (false) covering the screen. The key is the
// SCREEN_LOCK constant of the class.
using ScreenLock = BroadcastTunnel<int, bool>;

}
